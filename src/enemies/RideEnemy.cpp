#include "enemies/RideEnemy.h"

#include "engine/World.h"
#include "stage/CameraManager.h"

void RideEnemy::SpawnInit(const EnemyClass& enemyClass) {
    SteadyEnemy::SpawnInit(enemyClass);
    if (!isReadConfig) return;
    isBorned = true;
    ChangeState(FirstState());
}

void RideEnemy::KeepPace(float rate) {
    moveSpeed = (IsLookRight() ? rate : -rate) * CameraManager::Instance->flyShootSpeed;
    DoMove(moveSpeed);
}

bool RideEnemy::GetIsCanReceive(const AttackParam&) { return isBorned && !isDead && (!isNoHp || gameTime() < deadTm); }
