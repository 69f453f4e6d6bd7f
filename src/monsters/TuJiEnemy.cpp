#include "monsters/TuJiEnemy.h"

#include "enemies/EnemyAttackStates.h"
#include "enemies/EnemyHurtStates.h"

static const Registered<TuJiEnemy> registeredTuJiEnemy;

class AttackTuJi : public AttackNormalEnemy {
    void AfterAttack() override { enemy().ChangeState(State::Idle); }
};

class IdleTuJi : public EnemyBehaviour {
public:
    IdleTuJi() : EnemyBehaviour(State::Idle) {}
};

class HurtTuJi : public HurtNormalEnemy {
    void AfterHurt() override {
        if (enemy().isGround) enemy().ChangeState(State::Idle);
    }
};

static const RegisteredBehaviour<AttackTuJi, IdleTuJi, HurtTuJi> registeredTuJiStates;
