#include "screens/title_chapters/BtnControlMain.h"

#include "foundation/UIManager.h"
#include "progress/LPlayerUtils.h"
#include "screens/title_chapters/PanelMain.h"
#include "sdk/JavaBridge.h"
#include "sdk/UserJumpAPI.h"

static const Registered<BtnControlMain, PolicyPages, UserPolicyPanel> registeredBtnControlMain;

void BtnControlMain::HideButtons() { panelMain->OnClickShowButton(false); }
void BtnControlMain::ShowButtons() { panelMain->OnClickShowButton(true); }

void PolicyPages::OnClickPolicyDetail() {
    if (JavaBridge::OnDevelopmentHost())
        JavaBridge::Instance().side->browse(policyAddress);
    else
        UserJumpAPI::jumpUserprivacyPage();
}

void PolicyPages::OnClickUserServer() {
    if (JavaBridge::OnDevelopmentHost())
        JavaBridge::Instance().side->browse(serverAddress);
    else
        UserJumpAPI::jumpUserServerPage();
}

void UserPolicyPanel::onEnable() {
    UIManager::mInstance().PanelAction.Add(*this, [this] { OnClickRefuse(); });
}

void UserPolicyPanel::OnClose() {
    LPlayerUtils::Save("HasShowUserPolicy", 1);
    if (PanelMain::Instance) PanelMain::Instance->TakeConsent();
    UIManager::mInstance().CloseUI(EnumUIType::PanelUserPolicy);
}

void UserPolicyPanel::OnClickRefuse() {
    if (PanelMain::Instance) PanelMain::Instance->OnClickExit();
}
