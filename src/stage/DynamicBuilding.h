#pragma once
#include "engine/animation/Animator.h"

class Player;

/// A building that breaks: by the hero's KO, or when its boss comes.
class DynamicBuilding : public Component {
public:
    bool isForBoss = false;
    Ref<SceneObject> effect; ///< shows when the ruin is done
    float showTm = 1;        ///< when the ruin is done, in rounds of the clip that breaks it

    /// Breaks it if the hero is this near along the road; whether it did.
    bool DestoryBuilding(float attackRadius);
    void DestoryBuilding();

    void onCreate() override;
    void onFrame() override;
    void onTriggerEnter(SceneObject& other) override;

    FIELDS(DynamicBuilding, isForBoss, effect, showTm)

private:
    void Register();

    Ref<Animator> animator;
    Ref<Player> hero;  ///< who can break it: always the one who fights
    int destoryI = -1; ///< in which of its ways it breaks; -1 until it is registered
    double delayTime = 0;
};
