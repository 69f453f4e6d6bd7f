#pragma once
#include "engine/SceneObject.h"
#include "engine/input/Input.h"

/// On a computer, a key is a finger on a control: this says which, and sits in its middle. A page names its main button
/// for Enter with it. See `Keyboard`.
class KeyFinger : public Component {
public:
    std::vector<Key> keys;
    bool isHeld = false;      ///< the finger stays as long as the key; elsewhere it taps
    Ref<SceneObject> control; ///< what it may touch, where that isn't the object itself or what it is a part of

    /// Where a finger would touch the control now; nothing when something covers it, or when it lies beyond the edge.
    std::optional<Vec2> Place() const;

    FIELDS(KeyFinger, keys, isHeld, control)
};
