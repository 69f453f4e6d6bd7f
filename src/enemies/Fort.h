#pragma once
#include "combat/AnimaPoint.h"
#include "combat/SpecialAttack.h"
#include "enemies/SteadyEnemy.h"

/// A turret. It stands where it was put, turns toward its target and shoots evenly, from its first frame on. The clip
/// "Shot" begins with the recoil and ends with the wind-up of the next shot, so it lasts as long as `shootCD`.
class Fort : public SteadyEnemy {
public:
    float shootCD = 0;  ///< seconds
    double shootTm = 0; ///< game time of the next shot
    Need<SceneObject> bullet;
    Need<SceneObject> bulletPoint; ///< its muzzle
    AnimaPoint animaPoint;
    SpecialAttack specialAttack;

    void InitData() override;
    void SetComeAnimation() override {} ///< it is there
    void SubUpdate() override;
    bool GetIsCanReceive(const AttackParam&) override { return !isDead; }
    void SetRealHurt(AttackParam& attackParam) override;

    FIELDS(Fort, shootCD, bullet, bulletPoint, animaPoint, specialAttack)

protected:
    virtual void Fire(SceneObject& shot); ///< binds a shot that has just left
    virtual void Vanish() { SetDeadEffect(); }

private:
    void LookatPlayer();
    void Shoot();
};
