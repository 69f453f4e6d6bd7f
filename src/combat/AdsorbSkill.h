#pragma once
#include "engine/SceneObject.h"

class Enemy;

/// Catches the enemies that the hero meets, carries them along and throws them off at the end.
class AdsorbSkill : public Component {
public:
    /// The end, as a share of the hero's clip; or also in seconds, whichever comes first.
    float endAnimaEnd = 0;
    bool beTimeOnTime = false;

    // The throw is drawn from these.
    float minAdsorptionForceY = 10, maxAdsorptionForceY = 15;
    float minAdsorptionForceZ = 10, maxAdsorptionForceZ = 20;

    void SetAdsorbEnd();
    /// It belongs to this clip of the hero, until it is shown anew: any other one ends it, too.
    void SetAdsorbFunction(const std::string& clip) { animaName = clip; }

    void onEnable() override;
    void onFrame() override;
    void onDisable() override;
    void onTriggerEnter(SceneObject& other) override;

    FIELDS(AdsorbSkill, endAnimaEnd, beTimeOnTime, minAdsorptionForceY, maxAdsorptionForceY, minAdsorptionForceZ,
           maxAdsorptionForceZ)

private:
    void Release();
    Vec3 getAdsorbForce() const;

    std::vector<Ref<Enemy>> adsorbEnemyList;
    std::string animaName;
    float curTime = 0;
};
