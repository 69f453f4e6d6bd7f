#pragma once
#include "enemies/Enemy.h"

/// An enemy that nothing shakes: it never blocks, flinches, flees or suffers a debuff, and can't be pulled. Under a hit
/// it only flashes.
class SteadyEnemy : public Enemy {
public:
    static bool IsLeftBehind(const Enemy& enemy); ///< by the running picture of a ride
    void CheckDeath();                            ///< who is left behind dies, and nobody hears it

    void GetDefense(const AttackParam&) override { isDefense = false; }
    bool GetIsCanShowHurt(const AttackParam& attackParam) override;
    bool GetIsCanBeAdsorption() override { return false; }
    bool GetIsCanBeGrab() override { return false; }
    void SetAwayWhenBite(bool isBite) override { isPlayerBite = isBite; }
    void SetEnemyFear() override {}
    void SetEnemyProvocative() override {}
};
