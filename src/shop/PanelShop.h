#pragma once
#include "engine/SceneObject.h"

/// The shop: three shelves of goods. Each `ShopItem` sells itself.
class PanelShop : public Component {
public:
    enum Menu : int { Gold = 0, Diamonds = 1, Materials = 2 };

    std::array<Need<SceneObject>, 3> btnMenu, menuSelect, SellKind; ///< tabs, their lit looks, and the shelves
    Need<SceneObject> btnClose;

    int currentIndex = Gold; ///< the shelf in view

    static PanelShop& Open(int menu);
    void OnClickMenu(int index);
    /// Shows that shelf, with all goods as they stand now.
    void UpdateDisplay();
    void OnClickClose();
    /// Lets game time stand still while the shop is open. It never holds more than one pause.
    void SetTime(bool isStill);

    void onEnable() override;
    void onDisable() override;

    FIELDS(PanelShop, btnMenu, menuSelect, SellKind, btnClose)
    OPERATIONS(PanelShop, OnClickClose, OnClickMenu)

private:
    bool isNeedSetTime = false; ///< a pause is held
};
