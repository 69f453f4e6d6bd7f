#pragma once
/// How the great plant calls tentacles.
#include "enemies/EnemyProjectiles.h"

class Nokanvi;

/// Calls one that strikes out of a `TentacleSpawnPos`, each time this is shown.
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
