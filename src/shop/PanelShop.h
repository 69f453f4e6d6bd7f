#pragma once
#include "engine/SceneObject.h"

/// The shop.
class PanelShop : public Component {
public:
    int menu = 0; ///< the chosen one of the three menus

    void OnClickMenu(int index) { menu = index; }

    OPERATIONS(PanelShop, OnClickMenu)
};
