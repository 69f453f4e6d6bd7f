#pragma once
/// The great plant's own states: its moods, and how it swallows the hero.
#include "combat/AnimaPoint.h"
#include "combat/AttackParam.h"
#include "enemies/BossMood.h"
#include "enemies/EnemyAttackStates.h"
#include "enemies/EnemyComeStates.h"
#include "enemies/EnemyHurtStates.h"
#include "enemies/EnemyMoveStates.h"
#include "monsters/Nokanvi.h"

/// Their first fight begins with its catching the hero.
class ComeNokanvi : public ComeFaceScreen {
public:
    static bool IsFirstFight();

protected:
    void Enter(const StateInfo& playing) override;
    void AfterCome() override;
};

/// It slides along whatever else it is about.
class MoveNokanvi : public MoveNormalEnemy {
    bool IsInState() const override { return true; }
};

/// Needs no lane.
class MoveToTrackNokanvi : public MoveToTrackNormalEnemy {
    void Frame(const StateInfo& playing) override;
};

class AttackNokanvi : public AttackNormalEnemy {
    void AfterAttack() override;
};

/// Nothing pushes it.
class DefenseNokanvi : public DefenseNormalBoss {
    void StateEnter() override { enemy().AddForce(Vec3(0)); }
};

/// Waits with its mouth open while a tentacle brings the hero.
class SkillNokanvi : public SkillNormalEnemy {
    bool IsInState() const override { return true; }
    void AfterSkill() override;
    void Leave(const StateInfo& playing) override;
};

class AngerNokanvi : public AngerNormalBoss {};

/// Tired it still strikes, but seldom.
class WeakNokanvi : public StateOf<Nokanvi, WeakNormalBoss> {
    void Frame(const StateInfo& playing) override;
};

class HurtNokanvi : public HurtNormalEnemy {
    void StateEnter() override {}
    void AfterHurt() override;
};

class DizzinessOverNokanvi : public DizzinessOverNormalEnemy {
    void AfterDizziness() override { enemy().ChangeState(State::Move); }
};

/// Closes its mouth over him.
class StartSwallowNokanvi : public StateOf<Nokanvi> {
public:
    Ref<SceneObject> effect; ///< of its teeth
    Vec3 addPos{0};          ///< place of the effect, as it sees it
    float showEffectTm = 0;  ///< share of the clip at which the effect comes

    StartSwallowNokanvi() : StateOf(State::StartSwallow) {}

protected:
    void Enter(const StateInfo&) override { isShowEffect = false; }
    void Frame(const StateInfo& playing) override;

    FIELDS(StartSwallowNokanvi, effect, addPos, showEffectTm)

private:
    bool isShowEffect = false; ///< it has appeared
};

/// Chews on him until he is free, let go, or dead.
class SwallowNokanvi : public StateOf<Nokanvi> {
public:
    AnimaPoint damage;
    float attackCD = 1; ///< seconds between bites

    SwallowNokanvi() : StateOf(State::Swallow) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;

    FIELDS(SwallowNokanvi, damage, attackCD)

private:
    AttackParam attackParam;
    double attackTm = 0; ///< game time of the next bite
};

/// One of his taps hurts it.
class SwallowHurtNokanvi : public StateOf<Nokanvi> {
public:
    SwallowHurtNokanvi() : StateOf(State::SwallowHurt) {}

protected:
    void Frame(const StateInfo& playing) override;
};

/// Spits him out, and is tired from it all.
class EndSwallowNokanvi : public StateOf<Nokanvi> {
public:
    EndSwallowNokanvi() : StateOf(State::EndSwallow) {}

protected:
    void Frame(const StateInfo& playing) override;

private:
    void SetSwalloweWeak() { self().SetWeak(); }
};
