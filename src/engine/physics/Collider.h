#pragma once
#include "engine/physics/Shape.h"

/// A box, ball or capsule: solid, or a trigger volume that only reports what enters it. Its measures are in the
/// object's own units and scale with it.
class Collider final : public Shape {
public:
    enum class Kind : int { Box, Ball, Capsule };
    enum class Axis : int { X, Y, Z };

    void setBox(Vec3 size, Vec3 center = Vec3(0));
    void setBall(float radius, Vec3 center = Vec3(0));
    /// The height is the whole one, round ends included.
    void setCapsule(float radius, float height, Vec3 center = Vec3(0), Axis axis = Axis::Y);

    Kind kind() const { return kind_; }
    Vec3 center() const { return center_; }
    Vec3 size() const { return size_; } ///< of a box
    float radius() const { return radius_; }
    float height() const { return height_; }
    Axis axis() const { return axis_; }

    bool isTrigger() const { return trigger_; }
    void setTrigger(bool trigger);

    /// Marks what moves without a mover: a projectile, pushed box, vehicle or pet. Scenery alone reports no contact, so
    /// one side of each must be marked or be a mover.
    void setMoving(bool moving) { moving_ = moving; }

    Outline form() const override;

    FIELDS(Collider, kind_, center_, size_, radius_, height_, axis_, trigger_, moving_)

private:
    Role role() const override { return trigger_ ? Role::Volume : Role::Solid; }
    bool moves() const override { return moving_; }

    Kind kind_ = Kind::Box;
    Vec3 center_{0};
    Vec3 size_{1};
    float radius_ = 0.5F;
    float height_ = 2;
    Axis axis_ = Axis::Y;
    bool trigger_ = false;
    bool moving_ = false;
};
