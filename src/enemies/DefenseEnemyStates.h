#pragma once
/// What shield bearers do their own way: after most things they go back behind their shield.
#include "enemies/DefenseEnemy.h"
#include "enemies/EnemyAttackStates.h"
#include "enemies/EnemyHurtStates.h"
#include "enemies/EnemyMoodStates.h"
#include "enemies/EnemyMoveStates.h"

/// Raises the shield, and fights from behind it. It sits on both states: the raising and "DefenseIdle".
class DefenseStateDefenseEnemy : public StateOf<DefenseEnemy> {
public:
    Ref<SceneObject> defensePrefab;
    Vec3 pos{0, 0, 1}; ///< where the shield stands, seen from the bearer
    float defenseTime = 0;

    DefenseStateDefenseEnemy() : StateOf(State::DefenseState) {}

protected:
    void Enter(const StateInfo&) override { self().BeginDefense(defenseTime); }
    void Frame(const StateInfo& playing) override;

    FIELDS(DefenseStateDefenseEnemy, defensePrefab, pos, defenseTime)
};

/// Walks between the hero and the ranged troop that it covers.
class FindTargetDefenseEnemy : public StateOf<DefenseEnemy> {
public:
    FindTargetDefenseEnemy() : StateOf(State::FindTarget) {}

protected:
    void Frame(const StateInfo&) override;
};

class AttackDefenseEnemy : public StateOf<DefenseEnemy, AttackNormalEnemy> {
    void AfterAttack() override {
        if (!self().BackToGuard()) AttackNormalEnemy::AfterAttack();
    }
};

class SkillDefenseEnemy : public StateOf<DefenseEnemy, SkillNormalEnemy> {
    void AfterSkill() override {
        if (!self().BackToGuard()) SkillNormalEnemy::AfterSkill();
    }
};

class HurtDefenseEnemy : public StateOf<DefenseEnemy, HurtNormalEnemy> {
    void StateEnter() override {
        if (!self().isDefenseState) HurtNormalEnemy::StateEnter();
    }
    void AfterHurt() override;
};

class DeadDefenseEnemy : public StateOf<DefenseEnemy, DeadNormalEnemy> {
    void StateEnter() override { self().HideShield(); }
};

class AdsorptionDefenseEnemy : public StateOf<DefenseEnemy, AdsorptionNormalEnemy> {
    void StateEnter() override { self().OverDefense(); }
};

class GuideDefenseEnemy : public StateOf<DefenseEnemy, GuideNormalEnemy> {
    void AfterGuide() override;
};

class ProvokeDefenseEnemy : public StateOf<DefenseEnemy, ProvokeNormalEnemy> {
    void AfterProvoke() override;
};

class ProvocativeDefenseEnemy : public StateOf<DefenseEnemy, ProvocativeNormalEnemy> {
    void AfterProvocative() override;
};
