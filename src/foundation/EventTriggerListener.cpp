#include "foundation/EventTriggerListener.h"

#include "engine/canvas/Button.h"
#include "foundation/CoroutineController.h"
#include "foundation/Tool.h"

static const Registered<EventTriggerListener> registeredEventTriggerListener;
[[maybe_unused]] static const auto gateOfAllCalls = Button::letsThrough = &TouchHandle::PassGate;

void TouchHandle::SetHandle(OnTouchEventHandle _handle, UIParams _params) {
    eventHandle = std::move(_handle);
    handleParams = std::move(_params);
}

bool TouchHandle::PassGate() {
    if (!std::exchange(UIManager::mInstance().mIsCanCallEvent, false)) return false;
    Tool::SetCoroutine(
        CoroutineController::mInstance(), [] { UIManager::mInstance().mIsCanCallEvent = true; }, GateTime, true);
    return true;
}

void TouchHandle::CallEventHandle(SceneObject& _listener, PointerEvent& _args) const {
    if (!eventHandle || !PassGate()) return;
    // A handler may bind the event anew.
    const OnTouchEventHandle handle = eventHandle;
    const UIParams params = handleParams;
    handle(_listener, _args, params);
}

void EventTriggerListener::SetEventHandle(EnumTouchEventType _type, OnTouchEventHandle _handle, UIParams _params) {
    const auto index = static_cast<std::size_t>(_type);
    if (index < handles_.size()) handles_[index].SetHandle(std::move(_handle), std::move(_params));
}

void EventTriggerListener::RemoveHandle(EnumTouchEventType _type) {
    handles_.at(static_cast<std::size_t>(_type)).DestoryHandle();
}

void EventTriggerListener::RemoveAllHandle() {
    for (TouchHandle& one : handles_) one.DestoryHandle();
}

void EventTriggerListener::Call(EnumTouchEventType type, PointerEvent& event) {
    handles_[static_cast<std::size_t>(type)].CallEventHandle(object(), event);
}
