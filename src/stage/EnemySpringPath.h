#pragma once
#include "stage/PathBase.h"

/// A way for enemies.
class EnemyPathBase : public PathWalk {
public:
    std::vector<Vec3> realPoints;

    Tween& SetPathMove(SceneObject& moveTF) const { return Walk(moveTF, {.points = realPoints}); }
};

/// The jump onto a `GroundBoard` from its neighbour: an arc from the first point to the third, bent by the second.
class EnemySpringPath : public EnemyPathBase {
public:
    void onCreate() override;
};
