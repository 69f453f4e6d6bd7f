#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Text.h"

/// Shows for a moment how the current hero's fighting power has changed.
class PanelPower : public Component {
public:
    static constexpr double StayTime = 1.7; ///< game seconds

    Need<Text> powerText;

    /// Takes the power before the change and reckons the new one.
    void SwitchPower(int Num);

    FIELDS(PanelPower, powerText)
};
