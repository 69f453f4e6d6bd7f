#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Text.h"
#include "progress/LGameEvent.h"

/// The bar over the menus: diamonds, gold and stamina, and the ways to get more.
class TopCompent : public Component {
public:
    Need<Text> diamondTX, coinsTX, enargyTX;
    Ref<SceneObject> Tips; ///< shown when there is more stamina than anyone needs
    Need<SceneObject> btnShop, btnDiamond, btnGold, btnEnergy;
    Ref<SceneObject> btnGift;
    float updateCD = 1;  ///< seconds between two refreshes of the countdown
    std::string nowType; ///< the page below, for the page logs

    /// Draws the numbers that have changed.
    void showTopData();
    void ItemChangedEvent(const LItemCountChangeEvent& event);

    void OnClickShop() { GoShopping(0); }
    void OnClickGold() { GoShopping(0); }
    void OnClickDiamond() { GoShopping(1); }
    void OnClickGift();
    void OnClickEnergy();
    void BtnEnargy(); ///< the same without a sound, for others than the button

    void onCreate() override;
    void onStart() override;
    void onFrame() override;

    FIELDS(TopCompent, diamondTX, coinsTX, enargyTX, Tips, btnShop, btnDiamond, btnGold, btnEnergy, btnGift, updateCD)
    OPERATIONS(TopCompent, OnClickShop, OnClickGold, OnClickDiamond, OnClickGift, OnClickEnergy)

private:
    void GoShopping(int menu);
    void ShowCountdown();

    int diamondNum = -1, coinsNum = -1, enargynum = -1; ///< as last drawn
    double updateTm = 0;
};
