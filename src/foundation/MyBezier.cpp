#include "foundation/MyBezier.h"

std::array<Vec3, 11> MyBezier::GetBezier(const std::vector<Ref<SceneObject>>& controlPoints) {
    const Vec3 p0 = controlPoints.at(0)->position();
    const Vec3 p1 = controlPoints.at(1)->position();
    const Vec3 p2 = controlPoints.at(2)->position();
    std::array<Vec3, 11> points;
    for (std::size_t i = 0; i < points.size(); ++i)
        points[i] = CalculateCubicBezierPoint(static_cast<float>(i) / (points.size() - 1), p0, p1, p2);
    return points;
}

Vec3 MyBezier::CalculateCubicBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2) {
    const float rest = 1 - t;
    return rest * rest * p0 + 2 * rest * t * p1 + t * t * p2;
}
