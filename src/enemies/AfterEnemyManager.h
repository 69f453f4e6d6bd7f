#pragma once
#include "enemies/GroupManager.h"

#include <vector>

class AfterEnemy;

/// Places a wave's rear troops on both sides of the hero, most of them behind him. Once all stand there and he holds
/// still, they strike together; from then on each fights for itself.
class AfterEnemyManager : public GroupManager<AfterEnemyManager> {
public:
    std::vector<Ref<AfterEnemy>> afterEnemys; ///< those in the formation
    bool isFormation = true;                  ///< it plans, and takes in those that come back

    void SetEnemyCount(int count); ///< of the wave; waits until so many are there
    void Register(AfterEnemy& one);
    void UnRegister(AfterEnemy& one);
    void Dead(); ///< one of the wave is gone
    float GetSymmetryPointAboutPlayer(float z) const;

    void onFrame() override;

private:
    void CheckIsComplete();
    std::vector<float> GetTargetPoints(int count) const; ///< along the road, from left to right
    float CorrectPoint(float z) const;                   ///< not in a door
    void CheckToSkill();

    int enemyCount = 0;
    bool isCanThink = false; ///< all were there
    float thinkCD = 0.1F;
    float lastPlayerZ = 0; ///< at the last plan
    bool isPlanned = false;
};
