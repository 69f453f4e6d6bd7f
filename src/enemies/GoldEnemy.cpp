#include "enemies/GoldEnemy.h"

#include "progress/DataManager.h"

static const Registered<GoldEnemy> registeredGoldEnemy;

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
