#pragma once
/// How the great plant calls tentacles.
#include "enemies/EnemyProjectiles.h"

class Nokanvi;

/// A place in its ring where one can come up.
class TentacleSpawnPos : public Component {
public:
    int index = 0;

    void onStart() override;

    FIELDS(TentacleSpawnPos, index)
};

/// Calls one that strikes out of such a place, each time this is shown.
class CallTentacle : public Component {
public:
    Need<Nokanvi> nokanvi;
    Need<SceneObject> tentacleObj;
    int spawnPosIndex = 0;

    void onEnable() override;

    FIELDS(CallTentacle, nokanvi, tentacleObj, spawnPosIndex)
};

/// Seizes the hero if he stands in it. A tentacle grows below him then, and throws him to the plant.
class TentacleCatch : public EnemyProjectile {
public:
    Need<SceneObject> tentacleObj;
    Vec3 spawnPos{0}; ///< where it grows, from the middle of the hero

    FIELDS(TentacleCatch, tentacleObj, spawnPos)

protected:
    void Hit(SceneObject& touched) override;
};
