#pragma once
/// What a tentacle does, in a wave and for the great plant.
#include "combat/SpecialAttack.h"
#include "enemies/EnemyAttackStates.h"
#include "enemies/EnemyComeStates.h"
#include "enemies/EnemyHurtStates.h"
#include "monsters/Tentacle.h"

class ComeTentacle : public ComeEqualX {
    void AfterCome() override { enemy().ChangeState(State::Move); }
};

// Rooted, it has no lane to walk to and nowhere to step back.
class ComeIdleTentacle : public ComeIdleNormalEnemy {
    void AfterIdle() override { enemy().ChangeState(State::Move); }
};
class DizzinessOverTentacle : public DizzinessOverNormalEnemy {
    void AfterDizziness() override { enemy().ChangeState(State::Move); }
};

/// Turns to the hero and strikes when he is near.
class MoveTentacle : public EnemyBehaviour {
public:
    MoveTentacle() : EnemyBehaviour(State::Move) {}

protected:
    void Enter(const StateInfo&) override { enemy().isBorned = true; }
    void Frame(const StateInfo&) override;
};

/// One that was called grows, strikes and sinks away; the others recoil from their own blow.
class AttackTentacle : public StateOf<Tentacle, AttackNormalEnemy> {
public:
    // Shares of the clip.
    float endShowTm = 0;                  ///< it has appeared
    float startHideTm = 1, endHideTm = 1; ///< it begins to fade, and is gone

    FIELDS(AttackTentacle, endShowTm, startHideTm, endHideTm)

protected:
    void StateEnter() override { color = self().hideColor; }
    void Frame(const StateInfo& playing) override;
    void AfterAttack() override;

private:
    void FadeTo(Color goal, float speed);

    Color color{0};
};

class HurtTentacle : public HurtNormalEnemy {
    void AfterHurt() override;
};

/// Winds itself round the hero and throws him to whoever called it.
class CatchTentacle : public StateOf<Tentacle> {
public:
    float catchTm = 0;    ///< when it throws him, as a share of the clip
    SpecialAttack attack; ///< how he is held from then on

    CatchTentacle() : StateOf(State::Catch) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo& playing) override;
    void Leave(const StateInfo&) override;

    FIELDS(CatchTentacle, catchTm, attack)

private:
    bool isCatch = false; ///< he is in the air
};
