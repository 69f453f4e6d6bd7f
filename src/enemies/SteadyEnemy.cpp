#include "enemies/SteadyEnemy.h"

#include "combat/AttackParam.h"
#include "stage/CameraManager.h"

bool SteadyEnemy::GetIsCanShowHurt(const AttackParam&) {
    if (!isRunning()) return false; // gone with this hit
    if (GetIsCanFlash(hurtNum)) Flash();
    ShowBlood();
    return false;
}

void SteadyEnemy::CheckDeath() {
    constexpr float Deadly = 10001;
    const CameraManager& camera = *CameraManager::Instance;
    if (camera.CheckDeath(object(), camera.flyShootSpeed)) return;
    RoleBase::ReceiveAttack({.damage = Deadly});
}
