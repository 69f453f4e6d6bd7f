#pragma once
#include "combat/AnimaPoint.h"
#include "combat/SpecialAttack.h"
#include "engine/SceneObject.h"

class Enemy;
class Player;

/// A black hole, as long as its special attack says. The hero's and his pet's holds enemies and hurts those at its
/// centre; an enemy's draws the hero in.
class BlackHole : public Component {
public:
    SelfType selfType = SelfType::Player;
    float attractRadius = 0;
    float holeRadius = 0; ///< of the centre
    Need<SceneObject> MiddleCenterTF;
    AnimaPoint damagePoint;
    SpecialAttack specialAttack;

    void onEnable() override;
    void onFrame() override;
    void onDisable() override;

    FIELDS(BlackHole, selfType, attractRadius, holeRadius, MiddleCenterTF, damagePoint, specialAttack)

private:
    void UpdateAdsorb();
    void AttackToEnemy();
    void BlackAttract(Player& hero);

    std::vector<Living<Enemy>> attractEnemies;
    double attackTm = 0; ///< game time of the next hits
};
