#pragma once
#include "enemies/GroupManager.h"

#include <vector>

class FlyShootEnemy;

/// Has a swarm of flying shooters, the team of a wave, dive and climb together once all are in their places.
class FlyManager : public GroupManager<FlyManager> {
public:
    void SetInit(int count, float stayTime, float itsLiftTime); ///< how many will come; the times of the first
    void Register(FlyShootEnemy& one);
    void UnRegister(FlyShootEnemy& one);

    void onFrame() override;

private:
    void CheckIsComplete();
    void NoticeAll();

    std::vector<Ref<FlyShootEnemy>> flyShootEnemies;
    float stayTargetTime = 0, liftTime = 0;
    int enemyCount = 0; ///< of the whole swarm, less those that were lost
    bool isSet = false;
    bool isCanThink = false;       ///< the formation is complete
    bool isAllReachTarget = false; ///< all are in their places
    bool isCurUp = false;
    float thinkCD = 0.1F, curStayTargetTime = 0; ///< seconds left
};
