#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "progress/ItemIdEnum.h"

/// Goods on a shelf of the shop. What they are decides what they cost and bring: two kinds are paid with a video, the
/// others with diamonds, and the fragments of a hero, drawn for the day, can be bought once.
class ShopItem : public Component {
public:
    ItemIdEnum itemId{};
    Need<SceneObject> btnBuy;
    Ref<SceneObject> objBuyEffect; ///< shown for a moment after a purchase

    // ---- the day's fragments only
    Ref<SceneObject> obj_buy, obj_haveBuy; ///< the button's look before and after the purchase
    Ref<Image> img_bg;
    Ref<Text> txt_name, txt_des;

    void UpdateDisplay();
    void OnClickToBuy();

    void onEnable() override { UpdateDisplay(); }

    FIELDS(ShopItem, itemId, btnBuy, objBuyEffect, obj_buy, obj_haveBuy, img_bg, txt_name, txt_des)
    OPERATIONS(ShopItem, OnClickToBuy)

private:
    void ShowDayFragment();
    void BuyEffect();
};
