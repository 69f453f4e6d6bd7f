#include "screens/title_chapters/BtnControlMain.h"

#include "foundation/EventTriggerListener.h"
#include "progress/LPlayerUtils.h"
#include "screens/title_chapters/PanelMain.h"
#include "sdk/JavaBridge.h"
#include "sdk/UserJumpAPI.h"

static const Registered<BtnControlMain, PolicyPages, UserPolicyPanel> registeredBtnControlMain;

void BtnControlMain::onStart() {
    PanelMain& title = *panelMain;
    const std::pair<Ref<SceneObject>, void (PanelMain::*)()> buttons[] = {
        {btnStart, &PanelMain::OnClickStart},       {btnExit, &PanelMain::OnClickExit},
        {btnSetting, &PanelMain::OnClickSetting},   {btnService, &PanelMain::OnClickService},
        {btnConvert, &PanelMain::OnClickConvert},   {btnEmail, &PanelMain::OnClickEmail},
        {btnActivity, &PanelMain::OnClickActivity}, {btnLogin, &PanelMain::OnClickLogin},
        {btnAnZhi, &PanelMain::SetAnZhiLoginFunc},  {btn360, &PanelMain::Set360LoginFunc},
        {btn8061, &PanelMain::OnClickConvert8061},  {btnPolicyChange, &PanelMain::OnClickPolicyChange},
    };
    for (const auto& [button, operation] : buttons) BindClick(button, title, operation);
    BindClick(btnShowButton, *this, &BtnControlMain::HideButtons);
    BindClick(btnHiddenButton, *this, &BtnControlMain::ShowButtons);
    PolicyPages& pages = *object().get<PolicyPages>();
    BindClick(btnUserPolicy, pages, &PolicyPages::OnClickPolicyDetail);
    BindClick(btnUserServer, pages, &PolicyPages::OnClickUserServer);
}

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
