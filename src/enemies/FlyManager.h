#pragma once
#include "enemies/GroupManager.h"

#include <vector>

class FlyShootEnemy;

/// Has a whole swarm of flying shooters dive and climb together. A team that is smaller only hovers.
class FlyManager : public GroupManager<FlyManager> {
public:
    void SetInit(float stayTime, float itsLiftTime); ///< those of the first
    void Register(FlyShootEnemy& one);
    void UnRegister(FlyShootEnemy& one);

    void onFrame() override;

private:
    void NoticeAll();

    std::vector<Ref<FlyShootEnemy>> flyShootEnemies;
    float stayTargetTime = 0, liftTime = 0;
    int enemyCount = 111; ///< of the whole swarm; less those that were lost
    bool isSet = false;
    bool isCanThink = false;       ///< it is complete,
    bool isAllReachTarget = false; ///< and in place
    bool isCurUp = false;
    float thinkCD = 0.1F, curStayTargetTime = 0; ///< seconds left
};
