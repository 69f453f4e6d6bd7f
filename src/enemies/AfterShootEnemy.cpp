#include "enemies/AfterShootEnemy.h"

#include "engine/World.h"

static const Registered<AfterShootEnemy> registeredAfterShootEnemy;

void AfterShootEnemy::InitData() {
    isDownState = isTimeOut = false;
    deadTime = gameTime() + life;
}

void AfterShootEnemy::SubUpdate() {
    RideEnemy::SubUpdate();
    isTimeOut |= gameTime() >= deadTime;
}

void AfterShootEnemy::DoMove(float speed, bool isSetSpeed) {
    if (!isTimeOut) RideEnemy::DoMove(speed, isSetSpeed);
}

bool AfterShootEnemy::GetIsCanReceive(const AttackParam& attackParam) {
    return !isDownState && RideEnemy::GetIsCanReceive(attackParam);
}
