#pragma once
#include "engine/SceneObject.h"

class Enemy;

/// A leap: while this part of an attack is shown, it carries the enemy to where the hero stood when the attack began.
class MoveToPlayer : public Component {
public:
    float moveTm = 0; ///< seconds until the enemy is there
    Vec3 addPos{0};   ///< y: how far above that point, z: how far short of it
    Ref<Enemy> enemy;

    void onEnable() override;
    void onFrame() override;

    FIELDS(MoveToPlayer, moveTm, addPos, enemy)
};
