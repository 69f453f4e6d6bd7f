#include "enemies/MoveToPlayer.h"

#include "enemies/Enemy.h"

#include <cmath>

static const Registered<MoveToPlayer> registeredMoveToPlayer;

void MoveToPlayer::onEnable() {
    const Vec3 from = enemy->object().position();
    const Vec3 to = enemy->attackPoint;
    const float distance = std::abs(to.z - from.z);
    const float speedY = std::max(from.y - (to.y + addPos.y), 0.0F) / moveTm;
    const float speedZ = distance < addPos.z ? 0 : (distance - addPos.z) / moveTm;
    enemy->AddForce(enemy->object().forward() * speedZ - Up * speedY);
}

void MoveToPlayer::onFrame() { enemy->ConstSpeedMove(); }
