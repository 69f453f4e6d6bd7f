#include "foundation/PlainPage.h"

#include "foundation/SoundManager.h"
#include "foundation/UIManager.h"

static const Registered<PlainPage> registeredPlainPage;

void PlainPage::onEnable() {
    UIManager::mInstance().PanelAction.Add(*this, [this] { OnClickBack(); });
}

void PlainPage::OnClickBack() {
    SoundManager::Click();
    UIManager::mInstance().CloseUI(panel);
    if (backTo != EnumUIType::None) UIManager::mInstance().OpenUI(backTo);
}
