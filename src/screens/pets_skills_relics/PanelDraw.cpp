#include "screens/pets_skills_relics/PanelDraw.h"

#include "foundation/EventTriggerListener.h"
#include "foundation/SoundManager.h"

static const Registered<PanelDraw> registeredPanelDraw;

void PanelDraw::onEnable() {
    UIManager::mInstance().PanelAction.Add(*this, [this] { OnClickClose(); });
}

void PanelDraw::onStart() {
    BindClick(btnDrawNormal, *this, &PanelDraw::OnClickDraw);
    BindClick(btnDrawLucky, *this, &PanelDraw::OnClickDraw);
    BindClick(btnClose, *this, &PanelDraw::OnClickClose);
    BindClick(btnAgain, *this, &PanelDraw::OnClickAgain);
    BindClick(btnExit, *this, &PanelDraw::OnClickExit);
}

void PanelDraw::OnClickAgain() {
    effectDraw->hide();
    effectDraw->show();
}

void PanelDraw::OnClickClose() {
    SoundManager::Click();
    UIManager::mInstance().CloseUI(EnumUIType::PanelDraw);
}
