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
    const bool isBelow = isDownState && !isTimeOut; // out of breath, it comes no farther: the picture has to end it
    return !isBelow && RideEnemy::GetIsCanReceive(attackParam);
}
