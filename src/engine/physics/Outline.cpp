#include "engine/physics/Outline.h"

#include "engine/physics/Bullet.h"

#include <algorithm>
#include <cmath>

#include <BulletCollision/Gimpact/btBoxCollision.h>

namespace {

constexpr float Touch = 1e-4F; ///< nearer than this counts as touching

bool isLine(const Outline& outline) { return (outline.half.x > 0) + (outline.half.y > 0) + (outline.half.z > 0) <= 1; }

} // namespace

Vec3 Outline::reach() const {
    return glm::abs(axes[0]) * half.x + glm::abs(axes[1]) * half.y + glm::abs(axes[2]) * half.z + radius;
}

Vec3 Outline::topSide(Vec3 away) const {
    if (radius > 0) return away;
    Vec3 top = away;
    float height = -2;
    for (int axis = 0; axis < 3; ++axis) {
        const float share = glm::dot(away, axes[axis]);
        const Vec3 side = axes[axis] * glm::sign(share);
        if (std::abs(share) < 1e-3F || side.y <= height) continue;
        top = side;
        height = side.y;
    }
    return top;
}

Gap gapTo(const Outline& solid, Vec3 center, Vec3 halfLine) {
    // In the box's own space.
    const Vec3 middle = (center - solid.center) * solid.axes;
    const Vec3 line = halfLine * solid.axes;
    const auto outside = [&](float t) {
        const Vec3 point = middle + line * t;
        return point - glm::clamp(point, -solid.half, solid.half);
    };

    // Along the line the distance first falls, then rises. The slope of its square changes evenly from one plane of the
    // box's sides to the next, so the lowest point lies on a straight piece between two of them.
    float nearest = 0;
    if (halfLine != Vec3(0)) {
        const auto slope = [&](float t) { return glm::dot(outside(t), line); };
        float low = -1, high = 1;
        float slopeLow = slope(low), slopeHigh = slope(high);
        if (slopeLow >= 0) {
            nearest = low;
        } else if (slopeHigh <= 0) {
            nearest = high;
        } else {
            for (int axis = 0; axis < 3; ++axis)
                for (const float side : {-solid.half[axis], solid.half[axis]}) {
                    const float t = (side - middle[axis]) / line[axis];
                    if (!(t > low && t < high)) continue;
                    const float here = slope(t);
                    if (here < 0) {
                        low = t;
                        slopeLow = here;
                    } else {
                        high = t;
                        slopeHigh = here;
                    }
                }
            nearest = low - slopeLow * (high - low) / (slopeHigh - slopeLow);
        }
    }
    const Vec3 out = outside(nearest);
    const float distance = glm::length(out);
    if (distance > 1e-6F) return {distance - solid.radius, solid.axes * (out / distance), false};

    // The cores cross: out through the nearest side.
    const Vec3 depths = solid.half + glm::abs(line) - glm::abs(middle);
    int axis = depths.x <= depths.y ? 0 : 1;
    if (depths.z < depths[axis]) axis = 2;
    return {-depths[axis] - solid.radius, solid.axes[axis] * (middle[axis] < 0 ? -1.0F : 1.0F), true};
}

std::optional<Strike> strikeOn(const Outline& solid, Vec3 center, Vec3 halfLine, float radius, Vec3 way) {
    // The gap closes ever more slowly, so a step at the present pace never leads too far.
    const float slowest = 1e-5F * glm::length(way);
    float share = 0;
    for (int i = 0; i < 32; ++i) {
        const Gap gap = gapTo(solid, center + way * share, halfLine);
        const float pace = -glm::dot(gap.away, way);
        if (pace <= slowest) return {};
        if (gap.distance - radius <= Touch) return Strike{share, gap.away};
        share += (gap.distance - radius) / pace;
        if (share > 1) return {};
    }
    return {};
}

bool overlap(const Outline& a, const Outline& b) {
    if (isLine(a)) return gapTo(b, a.center, a.axes * a.half).distance < a.radius;
    if (isLine(b)) return gapTo(a, b.center, b.axes * b.half).distance < b.radius;
    const auto box = [](Vec3 half) {
        const btVector3 corner = toBullet(half);
        return btAABB(-corner, corner, corner);
    };
    BT_BOX_BOX_TRANSFORM_CACHE between;
    between.calc_from_homogenic(poseOf(a), poseOf(b));
    return box(a.half - Touch).overlapping_trans_cache(box(b.half), between, true);
}
