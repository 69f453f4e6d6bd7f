#pragma once
#include "engine/SceneObject.h"

/// Where the spawner puts an enemy.
enum class SpawnPointType : int { SpawnPoint = 0, WithPoint = 1, WithPlayer = 2, FlyShoot = 3 };

/// How an enemy enters.
enum class EnemyComeAnimation : int {
    ComeAnimation = 0,
    DefaultIdle = 1, ///< waits at its place until the hero comes near
    Attack = 2,      ///< walks to its lane and fights
    Provoke = 3,     ///< walks to its lane and taunts
};

/// The pose of one that waits.
enum class IdleType : int { Idle0 = 0, Idle1 = 1, Attack0 = 2, Attack1 = 3 };

/// One enemy of a wave: what comes, where, when and how strong.
struct EnemyClass {
    Ref<SceneObject> Obj;
    float NextTime = 0; ///< seconds until the next one

    // Where.
    SpawnPointType spawnPointType = SpawnPointType::SpawnPoint;
    Ref<SceneObject> CreatPos;
    bool IsLeft = false;           ///< of the view
    float CreatPositionOfView = 1; ///< how far from the hero or the view's middle, in half widths
    Vec3 spawnPoint{100, 100, 0};  ///< on vehicle stages: from the camera
    Vec3 targetPoint{100, 100, 0}; ///< where it heads for, in shares of the view

    // How strong: by the stage's table unless `isUseLevel`.
    bool isUseLevel = false;
    int enemyLevel = 0, enemyBuffLevel = 0;
    int enemyHardLevel = 0, enemyHardBuffLevel = 0;

    // A super elite: larger, stronger, marked on the ground.
    bool isElite = false;
    Vec3 eliteScale{1};
    float hpAdd = 1, attackAdd = 1; ///< factors

    EnemyComeAnimation enemyCome = EnemyComeAnimation::ComeAnimation;
    IdleType idleType = IdleType::Idle0;
    bool isTeam = false;      ///< of a team on a vehicle stage
    bool isStartTeam = false; ///< begins in its kind's formation
    bool isKeyEnemy = false;  ///< the next one comes as soon as it is dead
    int parttenCount = 0;     ///< how many patterns a boss uses

    FIELDS(EnemyClass, Obj, NextTime, spawnPointType, CreatPos, IsLeft, CreatPositionOfView, spawnPoint, targetPoint,
           isUseLevel, enemyLevel, enemyBuffLevel, enemyHardLevel, enemyHardBuffLevel, isElite, eliteScale, hpAdd,
           attackAdd, enemyCome, idleType, isTeam, isStartTeam, isKeyEnemy, parttenCount)
};

/// The enemies of a wave, in order. Content can write them in a line, each by the pieces he is made of:
/// "ChuShou NuMing+Left PoWoQi+Elite" lays `assets/pieces/Left` over the marksman, and so on. A troop's name stands for
/// the piece of that name or, if it has none, for `assets/pieces/Foe` with its template.
struct EnemyLine : std::vector<EnemyClass> {
    using std::vector<EnemyClass>::vector;
};

template <>
struct detail::Codec<EnemyLine> : detail::Codec<std::vector<EnemyClass>> {
    static void read(const Json& from, EnemyLine& value, ContentReader& reader);
};
