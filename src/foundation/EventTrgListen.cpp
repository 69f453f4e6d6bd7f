#include "foundation/EventTrgListen.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/canvas/Interface.h"

static const Registered<EventTrgListen> registeredEventTrgListen;

Ref<EventTrgListen> EventTrgListen::Get(const Ref<SceneObject>& go) {
    if (go) return go->getOrAdd<EventTrgListen>();
    Log::error("EventTriggerListener_go_is_NULL");
    return {};
}

void EventTrgListen::onDrag(PointerEvent& event) {
    if (onDragCall) onDragCall(object(), event.movement);
}

void EventTrgListen::onFrame() {
    const Ref<SceneObject> selected = world().interface->selected();
    const bool was = std::exchange(isSelected_, selected && selected->isBelow(object()));
    if (isSelected_ && !was) Call(onSelect);
    if (isSelected_) Call(onUpdateSelect);
}
