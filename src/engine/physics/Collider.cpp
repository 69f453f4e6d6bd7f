/*
 * Keeps the measures of a box, ball or capsule and works out its outline in the world from the
 * object's current pose and scale. Each real change is announced through `changed`.
 */
#include "engine/physics/Collider.h"

#include <algorithm>

static const Registered<Collider> registeredCollider;

void Collider::setBox(Vec3 size, Vec3 center) {
    kind_ = Kind::Box;
    size_ = size;
    center_ = center;
    changed();
}

void Collider::setBall(float radius, Vec3 center) {
    kind_ = Kind::Ball;
    radius_ = radius;
    center_ = center;
    changed();
}

void Collider::setCapsule(float radius, float height, Vec3 center, Axis axis) {
    kind_ = Kind::Capsule;
    radius_ = radius;
    height_ = height;
    center_ = center;
    axis_ = axis;
    changed();
}

void Collider::setTrigger(bool trigger) {
    if (trigger_ == trigger) return;
    trigger_ = trigger;
    changed();
}

Outline Collider::form() const {
    // A mirrored object has negative scale, which must not give negative measures.
    const Vec3 scale = glm::abs(object().worldScale());
    Outline form{object().toWorld(center_), glm::mat3_cast(object().rotation()), size_ * scale / 2.0F, 0};
    if (kind_ == Kind::Box) return form;

    // Round ones stay round: the widest scale across counts.
    const int along = static_cast<int>(axis_);
    Vec3 across = scale;
    // Stretching a capsule lengthwise must not thicken it.
    if (kind_ == Kind::Capsule) across[along] = 0;
    form.radius = radius_ * std::max({across.x, across.y, across.z});
    form.half = Vec3(0);
    // Radius 0.5 and height 2 at scale (1, 3, 2) along Y give radius 1 and half 2 * 3 / 2 - 1 = 2.
    // Too short a capsule becomes a ball.
    if (kind_ == Kind::Capsule) form.half[along] = std::max(height_ * scale[along] / 2 - form.radius, 0.0F);
    return form;
}
