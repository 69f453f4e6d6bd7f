#include "enemies/RideEnemy.h"

#include "combat/Vehicle.h"
#include "engine/World.h"
#include "stage/CameraManager.h"

void RideEnemy::SpawnInit(const EnemyClass& enemyClass) {
    SteadyEnemy::SpawnInit(enemyClass);
    if (!isReadConfig) return;
    isBorned = true;
    ChangeState(FirstState());
}

void RideEnemy::SubUpdate() {
    if (Vehicle::Instance && Vehicle::Instance->isParked)
        object().hide(); // it would fly on for ever, and the stage never end
    else
        CheckDeath();
}

void RideEnemy::KeepPace(float rate) {
    DoMove((IsLookRight() ? rate : -rate) * CameraManager::Instance->flyShootSpeed);
}

bool RideEnemy::GetIsCanReceive(const AttackParam&) { return isBorned && !isDead && !IsSpent(); }
