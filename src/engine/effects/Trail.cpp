#include "engine/effects/Trail.h"

#include "engine/SceneObject.h"
#include "engine/World.h"
#include "engine/effects/Effects.h"

static const Registered<Trail> registeredTrail;

void Trail::onEnable() { world().effects->trails.push_back(this); }

void Trail::onDisable() {
    std::erase(world().effects->trails, this);
    points_.clear();
}

float Trail::age(const Point& point) const {
    return seconds > 0 ? glm::clamp(static_cast<float>(gameTime() - point.born) / seconds, 0.0F, 1.0F) : 1;
}

void Trail::step() {
    const double now = gameTime();
    std::erase_if(points_, [&](const Point& one) { return now - one.born > seconds; });
    // The newest point stays at the object until it is far enough from the one before.
    const Vec3 at = object().position();
    const std::size_t count = points_.size();
    if (count >= 2 && glm::distance(points_[count - 2].at, at) < Spacing)
        points_.back() = {at, now};
    else
        points_.push_back({at, now});
}
