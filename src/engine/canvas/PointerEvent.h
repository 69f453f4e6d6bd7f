#pragma once
#include "engine/Maths.h"
#include "engine/Ref.h"

class SceneObject;

/// What a finger does on the canvas, as the pointer callbacks of components hear of it. Places are pixels from the
/// screen's lower left.
struct PointerEvent {
    int finger = 0;
    Vec2 position{0};
    Vec2 movement{0};         ///< since the finger's last event; at a drag's start without what a tap may slip
    Vec2 pressPosition{0};    ///< where it came down
    Ref<SceneObject> pressed; ///< the element it came down on
    bool isDrag = false;      ///< it drags something, so no click will follow
};
