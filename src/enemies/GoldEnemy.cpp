#include "enemies/GoldEnemy.h"

#include "enemies/EnemyMoveStates.h"
#include "progress/DataManager.h"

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

static const Registered<GoldEnemy> registeredGoldEnemy;
static const RegisteredBehaviour<MoveGoldEnemy> registeredMoveGoldEnemy;

void GoldEnemy::ReceiveAttack(AttackParam attackParam) {
    Enemy::ReceiveAttack(attackParam);
    SetDrops();
}

void GoldEnemy::ReceiveAttack(AttackParam attackParam, const SpecialAttack& specialAttack) {
    DataManager::Instance->damageCount += GetPropryTypeDamage(attackParam, roleProptyType);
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
