#pragma once
#include "enemies/SteadyEnemy.h"

/// An enemy of the rides. The picture runs on by itself, so it must keep up; what is left behind dies, and it leaves
/// with the ride's end. It fights from the moment it is spawned.
class RideEnemy : public SteadyEnemy {
public:
    void KeepPace(float rate = 1); ///< one frame along with the picture, whichever way it looks

    void SpawnInit(const EnemyClass& enemyClass) override;
    void SubUpdate() override;
    bool GetIsCanReceive(const AttackParam&) override;

protected:
    virtual StateType FirstState() const { return StateType::FindTarget; }
};
