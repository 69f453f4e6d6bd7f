#include "progress/Payment.h"

#include "engine/Log.h"
#include "progress/DataManager.h"
#include "progress/LItemManager.h"
#include "progress/LPaymentConfigManager.h"
#include "sdk/LCorvalin.h"
#include "sdk/VeloSDKManager.h"

namespace {
constexpr int MostStones = 999; ///< in one go: each has an entry of its own
} // namespace

void Payment::AddItem(int itemId, int num) {
    if (EnergyStone::IsStone(itemId) && GetItem(itemId)) {
        if (num <= 0) return; // stones leave one by one
        num = std::min(num, MostStones);
        DataManager::Instance->AddStoneIndex(itemId, num);
    }
    LItemManager::Instance().AddItem(itemId, num);
}

bool Payment::UseItem(int itemId, int num, int forItemId) {
    return LItemManager::Instance().UseItem(itemId, num, LogData::Get(升级物品, forItemId, 1, -1));
}

Ref<LItem> Payment::GetItem(int itemId) { return LItemManager::Instance().GetItem(itemId); }

const LPayItem* Payment::GetPayConfigItem(int itemId, int count, DealPayReason reason, bool forceMath) {
    return LPaymentConfigManager::GetPayConfigItem(itemId, count, reason, forceMath);
}

void Payment::ExitGame() {
    const Ref<VeloSDKManager> manager = VeloSDKManager::Instance();
    if (!manager) return Log::info("VeloSDKManager.Instance == null");
    if (!manager->sdkInstance) return Log::info("VeloSDKManager.Instance.sdkInstance == null");
    manager->sdkInstance->ExitGame();
}

void Payment::GameArchive() {
    LCorvalin::Instance()->GameArchive(LItemManager::Instance().GetItemDataString(),
                                       [](bool, const std::string& text) { Log::info("服务器返回数据:{}", text); });
}
