#pragma once
#include "enemies/Boss.h"

/// The rooted plant. It never turns, and slides along the road instead of walking.
class Nokanvi : public Boss {
public:
    float specialMoveSpeed = 0;

    void DoMove(float speed, bool isSetSpeed) override;
    void SetInterrupt(float interruptTm, bool isStart) override; ///< it moves on
    bool GetIsCanBeCorrect() override { return false; }
    void SubSpawnInit(const EnemyClass&) override { InitPattern(); } ///< always with all its patterns
    bool IsTurning() const override { return false; }
    bool IsAttackingBehind() const override { return true; }
    void BackToTrack() override {}
    void SetDrops() override;

    FIELDS(Nokanvi, specialMoveSpeed)
};
