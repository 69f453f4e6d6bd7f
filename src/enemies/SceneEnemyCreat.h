#pragma once
#include "enemies/EnemyClass.h"

class Enemy;

/// Enemies who stand about in a room when the hero enters. It lies on the room's object, beside an `EnemyCreat` that is
/// switched off: that begins when these have been let loose.
class SceneEnemyCreat : public Component {
public:
    struct EnemyProperty {
        Ref<Enemy> enemy; ///< hidden in the scene
        int enemyLevel = 0, enemyBufflevel = 0;
        IdleType idleType = IdleType::Idle0;
        bool isElite = false;
        bool isKeyEnemy = false;

        FIELDS(EnemyProperty, enemy, enemyLevel, enemyBufflevel, idleType, isElite, isKeyEnemy)
    };
    std::vector<EnemyProperty> SceneEnemys;

    /// Reports a room that has none; for authors.
    void CheckEnemySet() const;

    void onTriggerEnter(SceneObject& visitor) override;

    FIELDS(SceneEnemyCreat, SceneEnemys)

private:
    void ShowEnemy();

    bool isTriggle = false; ///< has happened
};
