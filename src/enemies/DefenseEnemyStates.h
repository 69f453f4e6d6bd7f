#pragma once
/// What shield bearers do their own way: after most things they go back behind their shield.
#include "enemies/DefenseEnemy.h"
#include "enemies/EnemyAttackStates.h"
#include "enemies/EnemyHurtStates.h"
#include "enemies/EnemyMoodStates.h"
#include "enemies/EnemyMoveStates.h"

template <class Base>
class BearerState : public Base {
protected:
    using Base::Base;
    DefenseEnemy& bearer() const { return static_cast<DefenseEnemy&>(this->enemy()); }
    /// Whether its guard is up; then it goes back to it.
    bool BackToGuard() {
        if (!bearer().isDefenseState) return false;
        bearer().ChangeState(EnemyStateType::DefenseState);
        return true;
    }
};

/// Raises the shield, and fights from behind it. It sits on both states: the raising and "DefenseIdle".
class DefenseStateDefenseEnemy : public BearerState<EnemyBehaviour> {
public:
    Ref<SceneObject> defensePrefab;
    Vec3 pos{0, 0, 1}; ///< where the shield stands, seen from the bearer
    float defenseTime = 0;

    DefenseStateDefenseEnemy() : BearerState(State::DefenseState) {}

protected:
    void Enter(const StateInfo&) override { bearer().BeginDefense(defenseTime); }
    void Frame(const StateInfo& playing) override;

    FIELDS(DefenseStateDefenseEnemy, defensePrefab, pos, defenseTime)
};

/// Walks between the hero and the ranged troop that it covers.
class FindTargetDefenseEnemy : public BearerState<EnemyBehaviour> {
public:
    FindTargetDefenseEnemy() : BearerState(State::FindTarget) {}

protected:
    void Frame(const StateInfo&) override;
};

class AttackDefenseEnemy : public BearerState<AttackNormalEnemy> {
    void AfterAttack() override {
        if (!BackToGuard()) AttackNormalEnemy::AfterAttack();
    }
};

class SkillDefenseEnemy : public BearerState<SkillNormalEnemy> {
    void AfterSkill() override {
        if (!BackToGuard()) SkillNormalEnemy::AfterSkill();
    }
};

class HurtDefenseEnemy : public BearerState<HurtNormalEnemy> {
    void StateEnter() override {
        if (!bearer().isDefenseState) HurtNormalEnemy::StateEnter();
    }
    void AfterHurt() override;
};

class DeadDefenseEnemy : public BearerState<DeadNormalEnemy> {
    void StateEnter() override { bearer().HideShield(); }
};

class AdsorptionDefenseEnemy : public BearerState<AdsorptionNormalEnemy> {
    void StateEnter() override { bearer().OverDefense(); }
};

class GuideDefenseEnemy : public BearerState<GuideNormalEnemy> {
    void AfterGuide() override;
};

class FearDefenseEnemy : public BearerState<FearNormalEnemy> {
    void AfterFear() override {
        if (!BackToGuard()) FearNormalEnemy::AfterFear();
    }
};

class ProvokeDefenseEnemy : public BearerState<ProvokeNormalEnemy> {
    void AfterProvoke() override;
};

class ProvocativeDefenseEnemy : public BearerState<ProvocativeNormalEnemy> {
    void AfterProvocative() override;
};
