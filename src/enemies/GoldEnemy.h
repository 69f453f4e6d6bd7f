#pragma once
#include "enemies/Enemy.h"

/// The coin monster of the gold mode. It sheds coins at every hit, and the damage it has taken is the stage's reward.
class GoldEnemy : public Enemy {
public:
    void ReceiveAttack(AttackParam attackParam) override;
    void ReceiveAttack(AttackParam attackParam, const SpecialAttack& specialAttack) override;
    void GetDistance() override; ///< the other way round: it runs from the hero
    void PlayDead() override;
};
