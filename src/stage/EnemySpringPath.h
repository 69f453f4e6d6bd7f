#pragma once
#include "stage/PathBase.h"

/// The jump onto a `GroundBoard` from its neighbour: an arc from the first point to the third, bent by the second.
class EnemySpringPath : public PathWalk {
public:
    Tween& SetPathMove(SceneObject& moveTF) const { return Walk(moveTF, {.points = realPoints}); }

    void onCreate() override;

private:
    std::vector<Vec3> realPoints;
};
