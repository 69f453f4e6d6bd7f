#include "screens/heroes/PanelOfUpdate.h"

#include "foundation/SoundManager.h"
#include "foundation/TimeScale.h"
#include "foundation/UIManager.h"
#include "hud/GamePanel.h"
#include "progress/DataManager.h"
#include "shop/PanelIsBuy.h"

static const Registered<PanelOfUpdate> registeredPanelOfUpdate;

void PanelOfUpdate::onEnable() {
    UIManager::mInstance().PanelAction.Add(*this, [this] { OnClickBack(); });
    isPausing = UIManager::mInstance().IsOpen(EnumUIType::GamePanel);
    if (isPausing) TimeScale::SetPause(true);
    fighter = DataManager::Instance->curPlayerI;
    UpdateDisplay();
}

void PanelOfUpdate::onDisable() {
    if (std::exchange(isPausing, false)) TimeScale::SetPause(false);
    DataManager::Instance->curPlayerI = fighter;
}

void PanelOfUpdate::UpdateDisplay() {
    HeroUpgrade::UpdateDisplay();
    const DataManager& data = *DataManager::Instance;
    const auto [leader, partner] = data.curPlayerArray;
    img_Role01->sprite = spPortrait.at(leader);
    img_Role02->object().setActive(partner >= 0);
    if (partner >= 0) img_Role02->sprite = spPortrait.at(partner);
    for (int i = 0; i < std::ssize(player); ++i) player[i]->setActive(i == data.curPlayerI);
}

void PanelOfUpdate::OnclickRole(int i) {
    SoundManager::Click();
    DataManager::Instance->curPlayerI = DataManager::Instance->curPlayerArray.at(i);
    UpdateDisplay();
}

void PanelOfUpdate::RoleBuy() {
    PanelIsBuy::OpenBuy(PanelIsBuy::Hero, DataManager::Instance->curPlayerI, {}, PanelType::PanelSelectLantaixia);
}

void PanelOfUpdate::OnClickBack() {
    SoundManager::Click();
    UIManager::mInstance().CloseUI(EnumUIType::PanelLantaixiaUpdate2);
    GamePanel::BackFromUpgrade();
}
