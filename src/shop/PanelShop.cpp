#include "shop/PanelShop.h"

#include "foundation/News.h"
#include "foundation/SoundManager.h"
#include "foundation/TimeScale.h"
#include "foundation/UIManager.h"
#include "shop/ShopItem.h"

static const Registered<PanelShop> registeredPanelShop;

void PanelShop::onEnable() {
    News::mInstance().PetCovered(true);
    SoundManager::self->SetStopSpeakAC();
    UIManager::mInstance().PanelAction.Add(*this, [this] { OnClickClose(); });
    News::mInstance().WhenOffersChange(*this, [this] { UpdateDisplay(); });
}

void PanelShop::onDisable() {
    News::mInstance().PetCovered(false);
    SetTime(false);
}

PanelShop& PanelShop::Open(int menu) {
    UIManager::mInstance().CloseUI(EnumUIType::PanelTanChu); // it would lie over the shop
    PanelShop& shop = *UIManager::mInstance().Open<PanelShop>(EnumUIType::PanelShop);
    shop.OnClickMenu(menu);
    return shop;
}

void PanelShop::OnClickMenu(int index) {
    currentIndex = index;
    UpdateDisplay();
}

void PanelShop::UpdateDisplay() {
    for (int i = 0; i < std::ssize(SellKind); ++i) {
        menuSelect[i]->setActive(i == currentIndex);
        SellKind[i]->setActive(i == currentIndex);
    }
    for (const Ref<ShopItem>& goods : object().allInChildren<ShopItem>(true)) goods->UpdateDisplay();
}

void PanelShop::SetTime(bool isStill) {
    if (std::exchange(isNeedSetTime, isStill) != isStill) TimeScale::SetPause(isStill);
}

void PanelShop::OnClickClose() {
    SoundManager::Click();
    UIManager::mInstance().CloseUI(EnumUIType::PanelShop);
    News::mInstance().Gained();
}
