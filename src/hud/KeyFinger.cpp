#include "hud/KeyFinger.h"

#include "engine/World.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/Rect.h"

static const Registered<KeyFinger> registeredKeyFinger;

std::optional<Vec2> KeyFinger::Place() const {
    const Rect& rect = *object().rect();
    const Vec2 place = world().interface->toScreen(object().toWorld(Vec3(rect.corner() + rect.size() / 2.0F, 0)));
    const Vec2 screen = world().input->screenSize();
    if (place != glm::clamp(place, Vec2(0), screen)) return {}; // a page that was turned away, say
    const std::vector<SceneObject*> found = world().interface->under(place);
    if (found.empty()) return {};
    const SceneObject& top = *found.front();
    const bool isFree = top.isBelow(control ? *control : object()) || object().isBelow(top);
    return isFree ? std::optional(place) : std::nullopt;
}
