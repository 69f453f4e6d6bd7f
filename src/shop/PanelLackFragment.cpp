#include "shop/PanelLackFragment.h"

#include "foundation/UIManager.h"
#include "progress/Payment.h"

#include <fmt/core.h>

static const Registered<PanelLackFragment> registeredPanelLackFragment;

void PanelLackFragment::onStart() {
    UIManager::mInstance().PanelAction.Add(*this, [this] { OnClickRefuse(); });
    textHave->text = fmt::format("当前拥有{}岚钛水晶", Payment::GetItem(LanTaiShuiJing)->Count());
}

void PanelLackFragment::SetContent(int crystalNum) {
    textContent->text = fmt::format("您当前碎片不足，是否花费{}岚钛水晶，进行升级？", crystalNum);
}

void PanelLackFragment::OnClickRefuse() { UIManager::mInstance().CloseUI(EnumUIType::PanelLackFragment); }
