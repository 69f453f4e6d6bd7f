#pragma once
#include "engine/SceneObject.h"

/// On the camera of the quick-time event.
class QTECamera : public Component {
public:
    void Shake(); ///< a tap has hit
};
