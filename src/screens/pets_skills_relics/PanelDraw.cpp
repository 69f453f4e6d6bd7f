#include "screens/pets_skills_relics/PanelDraw.h"

#include "foundation/SoundManager.h"
#include "foundation/UIManager.h"

static const Registered<PanelDraw> registeredPanelDraw;

void PanelDraw::onEnable() {
    UIManager::mInstance().PanelAction.Add(*this, [this] { OnClickClose(); });
}

void PanelDraw::Draw(bool isNormal) {
    isOnce = isNormal;
    tfReward->show();
}

void PanelDraw::OnClickAgain() {
    effectDraw->hide();
    effectDraw->show();
    Draw(isOnce);
}

void PanelDraw::OnClickClose() {
    SoundManager::Click();
    UIManager::mInstance().CloseUI(EnumUIType::PanelDraw);
}
