#include "screens/title_chapters/UserPolicyPanel.h"

#include "foundation/UIManager.h"
#include "progress/LPlayerUtils.h"
#include "screens/title_chapters/PanelMain.h"
#include "sdk/JavaBridge.h"
#include "sdk/UserJumpAPI.h"

static const Registered<PolicyPages, UserPolicyPanel> registeredUserPolicyPanel;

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
