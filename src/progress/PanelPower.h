#pragma once
#include "engine/SceneObject.h"

class PowerDigits;

/// Shows for a moment how the current hero's fighting power has changed.
class PanelPower : public Component {
public:
    static constexpr double StayTime = 1.5; ///< game seconds
    static constexpr double Delay = 0.8;    ///< until the sign of what has been raised is gone

    Need<PowerDigits> Power;

    /// Takes the power before the change and reckons the new one.
    void SwitchPower(int Num);
    void GoOn(); ///< counts from what it shows to what the hero has become meanwhile
    /// Opens it soon, unless the page of the change or the hero has gone by then, or the heroes' page shows it. Call it
    /// before the change.
    static void ShowChange(Component& page, double delay = Delay);

    void onFrame() override;

    FIELDS(PanelPower, Power)

private:
    int hero = 0; ///< whose power it is
    double closeTm = 0;
};
