#include "foundation/EventTrgListen.h"

#include "engine/Log.h"

static const Registered<EventTrgListen> registeredEventTrgListen;

Ref<EventTrgListen> EventTrgListen::Get(const Ref<SceneObject>& go) {
    if (go) return go->getOrAdd<EventTrgListen>();
    Log::error("EventTriggerListener_go_is_NULL");
    return {};
}

void EventTrgListen::onDrag(PointerEvent& event) {
    if (onDragCall) onDragCall(object(), event.movement);
}
