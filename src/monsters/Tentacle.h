#pragma once
#include "enemies/Enemy.h"

class Nokanvi;

/// A tentacle out of the ground. In a wave it fights like a small monster that never leaves its place. The great plant
/// calls others, which nothing can hit: one strikes once and sinks away, one throws the hero into her mouth.
class Tentacle : public Enemy {
public:
    Color normalColor{1, 1, 1, 1};
    Color hideColor{1, 1, 1, 0}; ///< while it is still in the ground

    bool isAttackCall = false, isCatchCall = false; ///< what it was called for, if it was
    Ref<Nokanvi> nokanvi;                           ///< who called it to catch

    void AttackCall();
    void CatchCall(const Ref<Nokanvi>& boss);
    bool IsCalled() const { return isAttackCall || isCatchCall; }

    void AddForce(Vec3) override {}
    void SetIgnoreCd(bool) override {}
    void InitData() override;
    bool GetIsCanReceive(const AttackParam& attackParam) override;
    void GetDefense(const AttackParam&) override { isDefense = false; }
    void GetHurtAnimation(const AttackParam& attackParam) override;
    void SpawnInit(const EnemyClass& enemyClass) override;
    void SetComeAnimation() override;
    void SetBack() override { ChangeState(StateType::Move); }
    bool GetIsCanBeAdsorption() override { return false; }
    bool GetIsCanBeGrab() override { return false; }
    bool GetIsCanBeCorrect() override { return false; }
    void SetProvokeWhenDead(bool isHeroDead) override;
    void SetAwayWhenBite(bool isBite) override;
    void SetEnemyFear() override {}
    void SetEnemyProvocative() override;

    FIELDS(Tentacle, normalColor, hideColor)
};
