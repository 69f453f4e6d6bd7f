#pragma once
#include "engine/SceneObject.h"

/// Lets a button of a template close the box that it stands in.
class HideSelf : public Component {
public:
    void Hide() { object().hide(); }

    OPERATIONS(HideSelf, Hide)
};
