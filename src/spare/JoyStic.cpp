#include "spare/JoyStic.h"

#include "engine/World.h"
#include "engine/input/Input.h"
#include "foundation/EventTrgListen.h"
#include "hud/TouchPad.h"

static const Registered<JoyStic> registeredJoyStic;

void JoyStic::onCreate() {
    Origin = object().localPosition();
    const Ref<EventTrgListen> touches = EventTrgListen::Get(object());
    touches->onDragCall = [](SceneObject& knob, Vec2 movement) {
        knob.setLocalPosition(checkPosition(knob.localPosition(), Vec3(movement, 0)));
    };
    touches->onDragOut = [self = Ref(this)](SceneObject& knob) { knob.setLocalPosition(self->Origin); };
}

void JoyStic::MiouseDown() {
    const std::vector<Finger>& fingers = world().input->fingers();
    if (fingers.empty() || fingers.front().phase != Finger::Phase::Moved) object().setLocalPosition(Origin);
}

void JoyStic::onFrame() {
    constexpr float DeadZone = 0.25F;
    Vec3 offset = object().localPosition() - Origin;
    const float distance = glm::length(offset);
    if (distance > MoveMaxDistance) object().setLocalPosition(Origin + offset * (MoveMaxDistance / distance));
    const Vec3 direction = distance > ActiveMoveDistance ? offset / distance : Vec3(0);
    MovePosiNorm = {direction.x, 0, direction.y};
    TouchPad::Steer(direction.x > DeadZone ? 1 : direction.x < -DeadZone ? -1 : 0);
}
