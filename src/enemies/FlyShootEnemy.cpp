#include "enemies/FlyShootEnemy.h"

#include "enemies/FlyManager.h"
#include "engine/World.h"

#include <algorithm>

static const Registered<FlyShootEnemy> registeredFlyShootEnemy;

void FlyShootEnemy::InitData() {
    isReachTarget = isCanMove = isTeam = false;
    curStayTargetTime = targetY = 0;
    curLife = life;
}

void FlyShootEnemy::SetWave(const std::vector<EnemyClass>& wave) {
    const auto team = std::ranges::count_if(wave, &EnemyClass::isTeam);
    if (team > 0) FlyManager::Create().SetInit(static_cast<int>(team), stayTargetTime, liftTime);
}

void FlyShootEnemy::SpawnInit(const EnemyClass& enemyClass) {
    isTeam = enemyClass.isTeam && FlyManager::mInstance; // who comes without a wave dives alone
    RideEnemy::SpawnInit(enemyClass);
    if (isTeam && isReadConfig) FlyManager::mInstance->Register(*this);
}

void FlyShootEnemy::LeaveGroup() {
    if (isTeam && FlyManager::mInstance) FlyManager::mInstance->UnRegister(*this);
}

void FlyShootEnemy::SubUpdate() {
    RideEnemy::SubUpdate();
    if (!isReachTarget || curStateType == StateType::Dead) return;
    curLife -= frameStep();
    if (curLife > 0) KeepPace();
    if (!isTeam) CheckStay();
}

void FlyShootEnemy::CheckStay() {
    if (isCanMove || curStayTargetTime <= 0) return;
    curStayTargetTime -= frameStep();
    isCanMove = curStayTargetTime <= 0;
}

void FlyShootEnemy::SetStayTime(float stayTime) {
    isCanMove = false;
    curStayTargetTime = stayTime;
}
