#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/PointerEvent.h"
#include "foundation/UIManager.h"

#include <array>

enum class EnumTouchEventType : int { OnClick = 0, OnDown = 1, OnUp = 2, OnEnter = 3, OnExit = 4 };

/// Handles a pointer event of a button: the button, the event, and what was fixed when the handler was bound.
using OnTouchEventHandle = std::function<void(SceneObject& _listener, PointerEvent& _args, const UIParams& _params)>;

/// One bound event. All of them, and what content lets buttons call, pass the one click gate: a handled event shuts it
/// for `GateTime`, and what comes meanwhile, on any button, is dropped.
class TouchHandle {
public:
    static constexpr double GateTime = 0.1; ///< real seconds

    static bool PassGate(); ///< and shuts it behind; false when it is shut

    void SetHandle(OnTouchEventHandle _handle, UIParams _params);
    void DestoryHandle() { eventHandle = {}; }
    void CallEventHandle(SceneObject& _listener, PointerEvent& _args) const;

private:
    OnTouchEventHandle eventHandle;
    UIParams handleParams;
};

/// Sits on a button and hands its pointer events to the panel's code.
class EventTriggerListener : public Component {
public:
    /// The listener of an object, added when it has none.
    static EventTriggerListener& Get(SceneObject& go) { return go.getOrAdd<EventTriggerListener>(); }

    /// Binds one handler to one event; an earlier one of that event goes.
    void SetEventHandle(EnumTouchEventType _type, OnTouchEventHandle _handle, UIParams _params = {});
    void RemoveHandle(EnumTouchEventType _type);
    void RemoveAllHandle();

    void onClick(PointerEvent& event) override { Call(EnumTouchEventType::OnClick, event); }
    void onPointerDown(PointerEvent& event) override { Call(EnumTouchEventType::OnDown, event); }
    void onPointerUp(PointerEvent& event) override { Call(EnumTouchEventType::OnUp, event); }
    void onPointerEnter(PointerEvent& event) override { Call(EnumTouchEventType::OnEnter, event); }
    void onPointerExit(PointerEvent& event) override { Call(EnumTouchEventType::OnExit, event); }

private:
    void Call(EnumTouchEventType type, PointerEvent& event);

    std::array<TouchHandle, 5> handles_;
};
