#pragma once
#include "engine/SceneObject.h"

#include <array>
#include <vector>

/// The curve that leaves the first of three control objects toward the second and arrives at the third.
class MyBezier {
public:
    /// Evenly timed points from the first control object to the third.
    static std::array<Vec3, 11> GetBezier(const std::vector<Ref<SceneObject>>& controlPoints);
    static Vec3 CalculateCubicBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2);
};
