#include "enemies/GoldEnemy.h"

#include "combat/AttackParam.h"
#include "enemies/EnemyAttackStates.h"
#include "enemies/EnemyComeStates.h"
#include "enemies/EnemyHurtStates.h"
#include "enemies/EnemyMoveStates.h"
#include "progress/PlayerRecord.h"

/// At the edge of the picture it turns back, past the hero.
class MoveGoldEnemy : public MoveNormalEnemy {
    float ViewMargin() const override { return -1; }
    bool OutOfCameraAction() override {
        LookAlongRoad(enemy().target->object().position().z > body().position().z);
        isIgnore = true;
        ignoreTime = constIgnoreTime;
        return false;
    }
};

// Nothing makes it stand.

class ComeGoldEnemy : public ComeNormalEnemy {
    void Frame(const StateInfo&) override { AfterCome(); }
};

class BackGoldEnemy : public BackNormalEnemy {
    void Frame(const StateInfo&) override { enemy().ChangeState(State::Move); }
    void Leave(const StateInfo& playing) override {
        BackNormalEnemy::Leave(playing);
        if (enemy().curStateType != State::Dead) enemy().ChangeState(State::Move);
    }
};

class HurtGoldEnemy : public HurtNormalEnemy {
    void AfterHurt() override {
        if (enemy().isGround && enemy().IsAlive() && HasFallen())
            enemy().ChangeState(State::Move);
        else
            HurtNormalEnemy::AfterHurt();
    }
};

static const Registered<GoldEnemy> registeredGoldEnemy;
static const RegisteredBehaviour<MoveGoldEnemy, ComeGoldEnemy, BackGoldEnemy, HurtGoldEnemy> registeredGoldEnemyStates;

void GoldEnemy::ReceiveAttack(AttackParam attackParam) {
    Enemy::ReceiveAttack(attackParam);
    SetDrops();
}

void GoldEnemy::ReceiveAttack(AttackParam attackParam, const SpecialAttack& specialAttack) {
    PlayerRecord::Instance->damageCount += GetPropryTypeDamage(attackParam, roleProptyType);
    SetDrops();
    Enemy::ReceiveAttack(attackParam, specialAttack);
}

void GoldEnemy::GetDistance() {
    Enemy::GetDistance();
    DistanceToPlayer = -DistanceToPlayer;
}

void GoldEnemy::PlayDead() {
    Enemy::PlayDead();
    animator->trigger("PlayDead");
}
