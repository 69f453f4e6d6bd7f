#include "enemies/FlyShootEnemy.h"

#include "enemies/FlyManager.h"
#include "engine/World.h"

static const Registered<FlyShootEnemy> registeredFlyShootEnemy;

void FlyShootEnemy::InitData() {
    isReachTarget = isCanMove = isTeam = false;
    curStayTargetTime = targetY = 0;
    curLife = life;
}

void FlyShootEnemy::SpawnInit(const EnemyClass& enemyClass) {
    RideEnemy::SpawnInit(enemyClass);
    if (!isReadConfig) return;
    isTeam = enemyClass.isTeam;
    FlyManager& swarm = FlyManager::Create();
    swarm.SetInit(stayTargetTime, liftTime);
    swarm.Register(*this);
}

void FlyShootEnemy::SubOnDisable() {
    if (FlyManager::mInstance) FlyManager::mInstance->UnRegister(*this);
}

void FlyShootEnemy::SubUpdate() {
    RideEnemy::SubUpdate();
    if (!isReachTarget || curStateType == StateType::Dead) return;
    curLife -= static_cast<float>(frameTime());
    if (curLife > 0) KeepPace();
    if (!isTeam) CheckStay();
}

void FlyShootEnemy::CheckStay() {
    if (isCanMove || curStayTargetTime <= 0) return;
    curStayTargetTime -= static_cast<float>(frameTime());
    isCanMove = curStayTargetTime <= 0;
}

void FlyShootEnemy::SetStayTime(float stayTime) {
    isCanMove = false;
    curStayTargetTime = stayTime;
}
