#pragma once
/// Hazards of the road, and what shows and hides them.
#include "combat/AnimaPoint.h"
#include "combat/SpecialAttack.h"
#include "engine/SceneObject.h"

/// A zone that hurts who stands in it, in windows of some seconds with pauses between them. Showing it begins with a
/// window. A hit falls on all who stand there; one that nobody was there to take waits for the next who comes, even in
/// a pause.
class OrganDamage : public Component {
public:
    enum class AttackTargetType : int { Player = 0, Enemy = 1, All = 2 };

    AttackTargetType targetType = AttackTargetType::Player;
    AnimaPoint animaPoint;
    SpecialAttack specialAttack; ///< its `specialTypeRate` is also the chance of the hit's debuff on hero and pet

    // ---- seconds
    float stayTm = 5;   ///< a window
    float openCD = 5;   ///< a pause
    float delayCd = 1;  ///< from a window's begin to its first hit
    float attackCD = 1; ///< between two hits

    void onEnable() override;
    void onFrame() override;
    void onTriggerStay(SceneObject& other) override;

    FIELDS(OrganDamage, targetType, animaPoint, specialAttack, stayTm, openCD, delayCd, attackCD)

private:
    bool Hurts(const SceneObject& body) const;
    void AttackToTarget(RoleBase& target) const;

    bool isOpen = false;                                           ///< a window runs
    bool curIsPauseAttack = true;                                  ///< no hit waits
    std::int64_t hitStep = 0;                                      ///< the physics step in which the last one fell
    double openTm = 0, attackEndTm = 0, delayTm = 0, attackTm = 0; ///< game times
};

/// Shows and hides a thing in a rhythm, until the fight is over.
class OrganSetIntervalShow : public Component {
public:
    Need<SceneObject> damageOrgan;
    float delayShowTm = 0;        ///< seconds until it surely shows for the first time
    float continueShowTm = 0;     ///< seconds for which it shows
    float nextShowIntervalTm = 0; ///< seconds for which it is hidden

    void onCreate() override;
    void onFrame() override;

    FIELDS(OrganSetIntervalShow, damageOrgan, delayShowTm, continueShowTm, nextShowIntervalTm)

private:
    void Show();

    double tempContinueShowTm = 0, tempNextShowIntervalTm = 0; ///< game times to hide and to show
};

/// Whoever comes first shows or hides a set of things, once.
class ShowOrHideOrgan : public Component {
public:
    bool isShow = false;
    std::vector<Ref<SceneObject>> OrganTfs;

    void onTriggerEnter(SceneObject& other) override;

    FIELDS(ShowOrHideOrgan, isShow, OrganTfs)

private:
    bool isTriggle = false;
};

/// Repeats a sound while its object is there, until the fight is over.
class SetOrganAudioLoop : public Component {
public:
    Asset<SoundClip> organAudio;

    void onEnable() override { temp = 0; }
    void onFrame() override;

    FIELDS(SetOrganAudioLoop, organAudio)

private:
    double temp = 0; ///< until it plays again
};
