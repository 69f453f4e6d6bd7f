#pragma once
#include "enemies/RideEnemy.h"

/// Flies to its place in the picture and keeps it. From there it dives, strikes and climbs back, again and again, until
/// its time is over and the picture leaves it behind.
class FlyShootEnemy : public RideEnemy {
public:
    float stayTargetTime = 3; ///< seconds at its place before a dive
    float liftTime = 0;       ///< seconds of each dive and climb
    float life = 10;          ///< seconds that it keeps up, from its place on

    // ---- of this life
    bool isReachTarget = false; ///< has reached its place
    float targetY = 0;          ///< height of its place
    bool isCanMove = false;     ///< may dive or climb
    bool isTeam = false;        ///< `FlyManager` tells it when

    void SetMove(bool isMove) { isCanMove = isMove; }
    void SetStayTime(float stayTime);

    void InitData() override;
    void LeaveGroup() override;
    void SubUpdate() override;
    void SetWave(const std::vector<EnemyClass>& wave) override;
    void SpawnInit(const EnemyClass& enemyClass) override;

    FIELDS(FlyShootEnemy, stayTargetTime, liftTime, life)

private:
    void CheckStay();

    float curStayTargetTime = 0, curLife = 0; ///< seconds left
};
