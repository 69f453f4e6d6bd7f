#include "enemies/FlyManager.h"

#include "enemies/FlyShootEnemy.h"
#include "engine/World.h"

#include <algorithm>

void FlyManager::SetInit(int count, float stayTime, float itsLiftTime) {
    if (std::exchange(isSet, true)) return;
    enemyCount = count;
    stayTargetTime = stayTime;
    liftTime = itsLiftTime;
}

void FlyManager::Register(FlyShootEnemy& one) {
    flyShootEnemies.push_back(one);
    CheckIsComplete();
}

void FlyManager::UnRegister(FlyShootEnemy& one) {
    std::erase(flyShootEnemies, Ref(one));
    --enemyCount;
    if (flyShootEnemies.empty() && enemyCount <= 0)
        Dissolve();
    else
        CheckIsComplete();
}

void FlyManager::CheckIsComplete() {
    isCanThink |= !flyShootEnemies.empty() && static_cast<int>(flyShootEnemies.size()) >= enemyCount;
}

void FlyManager::NoticeAll() {
    for (const Ref<FlyShootEnemy>& one : flyShootEnemies) one->SetMove(true);
}

void FlyManager::onFrame() {
    constexpr float ThinkCD = 0.5F, AttackTime = 3;
    if (!isCanThink) return;
    float& left = isAllReachTarget ? curStayTargetTime : thinkCD;
    left -= frameStep();
    if (left > 0) return;
    if (!isAllReachTarget) {
        thinkCD = ThinkCD;
        isAllReachTarget =
            std::ranges::all_of(flyShootEnemies, [](const Ref<FlyShootEnemy>& one) { return one->isReachTarget; });
        if (!isAllReachTarget) return;
    }
    NoticeAll();
    curStayTargetTime = liftTime + (isCurUp ? stayTargetTime : AttackTime);
    isCurUp = !isCurUp;
}
