#pragma once
#include "enemies/RideEnemy.h"

/// Runs along on the road and shoots, for as long as it has breath; then the picture leaves it behind.
class AfterShootEnemy : public RideEnemy {
public:
    float life = 10;          ///< seconds
    bool isDownState = false; ///< glides below the ground: nothing hits it

    void InitData() override;
    void SubUpdate() override;
    void DoMove(float speed, bool isSetSpeed = true) override;
    bool GetIsCanReceive(const AttackParam& attackParam) override;

    FIELDS(AfterShootEnemy, life)

private:
    double deadTime = 0; ///< game time at which it is out of breath
    bool isTimeOut = false;
};
