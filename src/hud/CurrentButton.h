#pragma once
#include "engine/SceneObject.h"

/// A tap button that a quick-time event has put on the screen.
struct CurrentButton {
    int id = 0;         ///< of its `QTEButtonTime`
    float x = 0, y = 0; ///< its place in the area of the buttons
    bool hadClick = false;
    Ref<SceneObject> btnObj;
};
