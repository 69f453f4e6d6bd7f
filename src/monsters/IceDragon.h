#pragma once
#include "enemies/Boss.h"

/// The dragon that fills the picture. It never turns.
class IceDragon : public Boss {
public:
    bool IsTurning() const override { return false; }
    void SetDrops() override { EndSpecialBoss(); }
};
