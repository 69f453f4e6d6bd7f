#pragma once
#include "engine/SceneObject.h"
#include "foundation/TimeScale.h"

/// The shop.
class PanelShop : public Component {
public:
    enum Menu : int { Gold = 0, Diamonds = 1, Materials = 2 };

    int menu = Gold; ///< the chosen one

    void OnClickMenu(int index) { menu = index; }
    /// Lets game time stand still while the shop is open. It never holds more than one pause.
    void SetTime(bool isStill) {
        if (std::exchange(isPausing, isStill) != isStill) TimeScale::SetPause(isStill);
    }

    void onDisable() override { SetTime(false); }

    OPERATIONS(PanelShop, OnClickMenu)

private:
    bool isPausing = false;
};
