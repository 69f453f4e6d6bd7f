#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/PointerEvent.h"

/// Hands plain pointer events on, without the click gate: sticks and dragged things use it.
class EventTrgListen : public Component {
public:
    using VoidDelegate = std::function<void(SceneObject&)>;
    using VectorDelegate = std::function<void(SceneObject&, Vec2 movement)>;

    VoidDelegate onClickCall, onDown, onEnter, onExit, onUp;
    VoidDelegate onSelect, onUpdateSelect; ///< a finger came down here last: as it does, and in each frame since
    VectorDelegate onDragCall;
    VoidDelegate onDragOut; ///< the drag ended

    /// The listener of an object, added when it has none; nothing, with an error line, for no object.
    static Ref<EventTrgListen> Get(const Ref<SceneObject>& go);

    void onClick(PointerEvent&) override { Call(onClickCall); }
    void onPointerDown(PointerEvent&) override { Call(onDown); }
    void onPointerUp(PointerEvent&) override { Call(onUp); }
    void onFrame() override;
    void onPointerEnter(PointerEvent&) override { Call(onEnter); }
    void onPointerExit(PointerEvent&) override { Call(onExit); }
    void onDrag(PointerEvent& event) override;
    void onDragEnd(PointerEvent&) override { Call(onDragOut); }

private:
    void Call(const VoidDelegate& call) {
        if (call) call(object());
    }

    bool isSelected_ = false;
};
