#pragma once
#include "monsters/StandardBoss.h"

/// The dragon that fills the picture. It sits where it came up, and never turns.
class IceDragon : public CatchingBoss {
public:
    Vec3 changeBossCameraPos{0}; ///< where the main camera goes soon after it has come

    void SubInit() override;
    void DoMove(float, bool) override {}
    bool IsTurning() const override { return false; }
    bool IsAttackingBehind() const override { return true; } ///< to both sides of where it looks
    void SetDrops() override { EndSpecialBoss(); }
    void ComeAsBoss(bool isSpecialBoss) override;

    FIELDS(IceDragon, changeBossCameraPos)
};
