#pragma once
#include "engine/physics/Shape.h"

/// The character mover: an upright capsule that goes where it is told as far as solid things let it, and slides along
/// them. It walks up slopes to 45° and over low steps, and stays on the ground downhill. `Physics::solidTo` says what
/// stops it, never another mover nor a collider on or below its own object. A solid that appears over it lets it out
/// the shortest way at its next move. Switched off it stays where it is.
class Mover final : public Shape {
public:
    void move(Vec3 way);
    /// Whether its last move ended on ground; never after one that led up.
    bool isGrounded() const { return grounded_; }

    // The capsule, in the object's own units; the height is the whole one.
    Vec3 center() const { return center_; }
    float height() const { return height_; }
    float radius() const { return radius_; }
    void setCapsule(float radius, float height, Vec3 center);
    /// The gap it keeps to all that is solid, in world units: it stands this much above the ground. Whoever ends a fall
    /// by a ray of its own lets it reach only so far below the sole, or the figure stops in the air: a ray of 0.15
    /// begins 0.13 above the sole.
    float skin() const { return skin_; }

    Outline form() const override;

    FIELDS(Mover, center_, height_, radius_, skin_)

private:
    Role role() const override { return Role::Mover; }
    bool moves() const override { return true; }

    Vec3 center_{0, 1, 0};
    float height_ = 2;
    float radius_ = 0.5F;
    float skin_ = 0.02F;
    bool grounded_ = false;
};
