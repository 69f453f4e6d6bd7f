#include "Hands.h"

#include "engine/World.h"
#include "engine/canvas/Interface.h"
#include "hud/KeyFinger.h"

#include <limits>

namespace {

/// The key of the control at a place, and of several the one that touches nearest to it.
Key keyAt(Vec2 at) {
    const std::vector<SceneObject*> found = world().interface->under(at);
    Key key = Key::Back;
    float least = std::numeric_limits<float>::max();
    for (const Ref<KeyFinger>& one : world().objects.all<KeyFinger>()) {
        const SceneObject& control = one->control ? *one->control : one->object();
        if (found.empty() || !(found.front()->isBelow(control) || control.isBelow(*found.front()))) continue;
        const std::optional<Vec2> place = one->Place();
        const float distance = place ? glm::distance(*place, at) : least;
        if (distance >= least) continue;
        least = distance;
        key = one->keys.front();
    }
    return key;
}

} // namespace

void Hands::touch(int finger, Vec2 at) {
    if (!isAtKeys) return world().input->touch(finger, at);
    lift(finger);
    world().input->press(pressed_[finger] = keyAt(at));
}

void Hands::lift(int finger) {
    if (!isAtKeys) return world().input->lift(finger);
    if (const auto key = pressed_.extract(finger)) world().input->release(key.mapped());
}
