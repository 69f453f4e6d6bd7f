#include "engine/physics/Mover.h"

#include "engine/World.h"
#include "engine/physics/Physics.h"

#include <algorithm>
#include <array>

static const Registered<Mover> registeredMover;

namespace {

constexpr float StepHeight = 0.3F;
constexpr float Walkable = 0.7F;     ///< how much the steepest ground looks up: 45°
constexpr float Foothold = 0.5F;     ///< an edge touched further to the side carries only who climbs on it
constexpr float GroundReach = 0.01F; ///< ground this close below counts as stood on
constexpr float Wedged = 0.05F;      ///< who sinks by less than this share of the way down is held
constexpr float Closeness = 1e-3F;   ///< how much nearer than its skin it may be to something

/// One move of a mover, from where it stands to where it gets.
class Stride {
public:
    Stride(SceneObject& object, const Outline& capsule, float skin, bool stood, float length)
        : at(capsule.center), object_(object), line_(0, capsule.half.y, 0), thickness_(capsule.radius + skin),
          length_(length), stood_(stood) {
        lookAround(length);
    }

    void go(Vec3 way) {
        getOut();
        const Vec3 across{way.x, 0, way.z};
        if (way.y > 0) slide({0, way.y, 0});
        const float height = at.y;
        walk(across);
        if (way.y > 0) return;

        // Ground that led up may have ended on the way, and where it leads down it is followed.
        const float climbed = std::max(at.y - height, 0.0F);
        settle(climbed - way.y, climbed + (stood_ && across != Vec3(0) ? StepHeight : 0), across);
    }

    Vec3 at;
    bool grounded = false;

private:
    struct Hit {
        float share = 1;
        Vec3 away{0};
        const Outline* solid = nullptr;
    };

    void lookAround(float far) {
        solids_ = &world().physics->solidsNear(at, line_ + thickness_ + far + StepHeight,
                                               Physics::solidTo(object_.layer()), object_);
    }

    Hit sweep(Vec3 way) const {
        Hit first;
        for (const Shape* one : *solids_) {
            const auto strike = strikeOn(one->outline(), at, line_, thickness_, way);
            if (strike && strike->share < first.share) first = {strike->share, strike->away, &one->outline()};
        }
        return first;
    }

    /// Leaves what has come over it or too near, the deepest first.
    void getOut() {
        for (int turn = 0; turn < 4; ++turn) {
            Gap least{thickness_ - Closeness, {}, false};
            const Outline* deepest = nullptr;
            for (const Shape* one : *solids_) {
                const Gap gap = gapTo(one->outline(), at, line_);
                if (gap.distance >= least.distance) continue;
                least = gap;
                deepest = &one->outline();
            }
            if (!deepest) return;
            if (!least.isThrough) {
                const Vec3 way = least.away * (thickness_ - least.distance);
                at += way * sweep(way).share;
            } else if (!leave(*deepest)) {
                break;
            }
        }
        // What it can't get out of doesn't hold it.
        std::erase_if(*solids_, [&](const Shape* one) { return gapTo(one->outline(), at, line_).isThrough; });
    }

    /// Out through the nearest side to which nothing else is in the way.
    bool leave(const Outline& solid) {
        const Vec3 middle = (at - solid.center) * solid.axes, line = glm::abs(line_ * solid.axes);
        std::array<Vec3, 6> ways;
        for (int i = 0; i < 6; ++i) {
            const int axis = i / 2;
            const float side = i % 2 ? 1 : -1;
            const float depth = solid.half[axis] + line[axis] - side * middle[axis] + solid.radius + thickness_;
            ways[i] = solid.axes[axis] * side * depth;
        }
        std::ranges::sort(ways, [](Vec3 a, Vec3 b) { return glm::dot(a, a) < glm::dot(b, b); });
        for (const Vec3 way : ways) {
            lookAround(glm::length(way));
            const bool isFree = std::ranges::none_of(*solids_, [&](const Shape* one) {
                return &one->outline() != &solid && strikeOn(one->outline(), at, line_, thickness_, way);
            });
            if (isFree) at += way;
            lookAround(length_);
            if (isFree) return true;
        }
        return false;
    }

    /// Straight on, and along whatever is in the way.
    void slide(Vec3 way) {
        const Vec3 asked = way;
        for (int turn = 0; turn < 4 && glm::dot(way, asked) > 0; ++turn) {
            const Hit hit = sweep(way);
            at += way * hit.share;
            if (!hit.solid) return;
            way *= 1 - hit.share;
            way -= hit.away * glm::dot(way, hit.away);
        }
    }

    /// Over the ground: up slopes with all its speed, over steps, and along walls.
    void walk(Vec3 way) {
        const Vec3 asked = way;
        for (int turn = 0; turn < 8 && glm::dot(way, asked) > 0; ++turn) {
            const Hit hit = sweep(way);
            at += way * hit.share;
            if (!hit.solid) return;
            way *= 1 - hit.share;
            if (hit.away.y >= Walkable) {
                way.y = -(way.x * hit.away.x + way.z * hit.away.z) / hit.away.y;
                continue;
            }
            way.y = 0;
            if (stood_ && climb(way)) continue;
            const Vec3 wall{hit.away.x, 0, hit.away.z};
            way -= wall * (glm::dot(way, wall) / std::max(glm::dot(wall, wall), 1e-6F));
        }
    }

    /// Up, on and down again, if that ends on something to stand on.
    bool climb(Vec3& way) {
        const Vec3 start = at;
        at.y += StepHeight * sweep({0, StepHeight, 0}).share;
        const float lifted = at.y - start.y;
        const float share = sweep(way).share;
        at += way * share;
        const Hit ground = sweep({0, -lifted, 0});
        at.y -= lifted * ground.share;
        if (share > 0 && carries(ground, way)) {
            way *= 1 - share;
            return true;
        }
        at = start;
        return false;
    }

    /// Down onto ground within reach, past what is too steep to stand on; else it falls.
    void settle(float fall, float follow, Vec3 across) {
        const Vec3 start = at;
        const float reach = std::max(fall, follow) + GroundReach;
        Vec3 way{0, -reach, 0};
        for (int turn = 0; turn < 4 && way.y < 0; ++turn) {
            const Hit hit = sweep(way);
            at += way * hit.share;
            if (!hit.solid) break;
            if (carries(hit, across)) {
                grounded = true;
                return;
            }
            way *= 1 - hit.share;
            way -= hit.away * glm::dot(way, hit.away);
        }
        // Steep sides that meet hold it between them.
        grounded = start.y - at.y < reach * Wedged;
        at = start;
        if (!grounded) slide({0, -fall, 0});
    }

    static bool carries(const Hit& hit, Vec3 across) {
        return hit.solid && hit.solid->topSide(hit.away).y >= Walkable &&
               (hit.away.y >= Foothold || glm::dot(hit.away, across) < 0);
    }

    SceneObject& object_;
    Vec3 line_;
    float thickness_, length_;
    bool stood_;
    std::vector<Shape*>* solids_ = nullptr;
};

} // namespace

void Mover::move(Vec3 way) {
    if (!isRunning()) return;
    const Outline capsule = form();
    Stride stride(object(), capsule, skin_, grounded_, glm::length(way));
    stride.go(way);
    grounded_ = stride.grounded;
    if (stride.at != capsule.center) object().setPosition(object().position() + (stride.at - capsule.center));
}

void Mover::setCapsule(float radius, float height, Vec3 center) {
    radius_ = radius;
    height_ = height;
    center_ = center;
    changed();
}

Outline Mover::form() const {
    const Vec3 scale = glm::abs(object().worldScale());
    const float radius = radius_ * std::max(scale.x, scale.z);
    return {object().toWorld(center_), glm::mat3(1), {0, std::max(height_ * scale.y / 2 - radius, 0.0F), 0}, radius};
}
