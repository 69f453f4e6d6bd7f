#pragma once
#include "engine/SceneObject.h"

/// The battle display.
class GamePanel : public Component {
public:
    bool isHasPet = false;

    void AllPressUp() {}    ///< lets go of every held control
    void UpdateDisplay() {} ///< draws itself anew
};
