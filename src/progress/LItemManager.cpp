#include "progress/LItemManager.h"

#include "engine/World.h"
#include "progress/ItemIdEnum.h"
#include "progress/LGameEventDispatcher.h"
#include "progress/LPlayerUtils.h"
#include "sdk/LFileUtil.h"
#include "sdk/LLog.h"

#include <algorithm>
#include <limits>

namespace {
/// Stays at the largest or smallest number instead of running over.
int sum(int a, int b) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<std::int64_t>(std::int64_t{a} + b, Limits::min(), Limits::max()));
}
} // namespace

LItemManager& LItemManager::Instance() { return world().only<LItemManager>(); }

void LItemManager::LoadConfig() {
    std::vector<LItemInfo> catalog;
    if (!LFileUtil::loadConfig("items", catalog)) return;
    for (LItemInfo& entry : catalog) {
        LItem*& item = itemMaps_[entry.itemId];
        if (item)
            Log::warning("存在相同的物品信息 : {}", entry.itemId);
        else
            item = items_.emplace_back(std::make_unique<LItem>()).get();
        static_cast<LItemInfo&>(*item) = std::move(entry);
        item->Init();
    }
}

Ref<LItem> LItemManager::GetItem(int itemId) const {
    const auto found = itemMaps_.find(itemId);
    return found == itemMaps_.end() ? nullptr : found->second;
}

bool LItemManager::UseItem(int itemId, int num, const std::optional<LogData>& logData) {
    if ((itemId == ZuanShi || itemId == JinBi) && !logData) LLog::e("金币/钻石的消耗需要附加物品消耗原因");
    return DealChangeItem(itemId, -num, logData);
}

bool LItemManager::DealChangeItem(int itemId, int nums, const std::optional<LogData>& logData) {
    const Ref<LItem> item = GetItem(itemId);
    if (!item) {
        Log::error("没有找到 {} 的物品信息", itemId);
        return false;
    }
    const int count = sum(item->Count(), nums);
    if (nums < 0 && count < 0) return false;
    item->SetCount(count);
    item->Save();
    LGameEventDispatcher::dispatcherEvent(LItemCountChangeEvent(itemId, nums, logData));
    return true;
}

void LItemManager::UpgradeItem(int itemId, int upgradeLevel) {
    if (const Ref<LItem> item = GetItem(itemId)) UpgradeItemTo(itemId, sum(item->Level(), upgradeLevel));
}

void LItemManager::UpgradeItemTo(int itemId, int levelTo) {
    const Ref<LItem> item = GetItem(itemId);
    if (!item) return;
    item->SetLevel(levelTo);
    item->Save();
    LGameEventDispatcher::dispatcherEvent(LItemUpgradeEvent(itemId));
}

void LItemManager::SynchronizeItem(int itemId, int count, int level) {
    const Ref<LItem> item = GetItem(itemId);
    if (!item) return;
    item->SetCount(std::max(count, 0));
    item->SetLevel(level);
    item->Save();
}

std::unique_ptr<LItem> LItemManager::CloneItem(int itemId, int count, int level) const {
    const Ref<LItem> item = GetItem(itemId);
    if (!item) return nullptr;
    auto clone = std::make_unique<LItem>();
    static_cast<LItemInfo&>(*clone) = *item;
    clone->isCopy = true;
    clone->SetCount(count < 0 ? item->Count() : count);
    clone->SetLevel(level < 0 ? item->Level() : level);
    return clone;
}

void LItemManager::SaveItemJsonData(int itemId, const std::string& jsonData) {
    LPlayerUtils::Save(fmt::format("item_json_{}", itemId), jsonData);
}

std::string LItemManager::GetItemJsonData(int itemId, const std::string& defaultVal) {
    return LPlayerUtils::GetString(fmt::format("item_json_{}", itemId), defaultVal);
}

std::string LItemManager::GetItemDataString() const {
    std::string held;
    for (const auto& item : items_)
        if (item->Count() > 0) held += fmt::format("{}_{}_{},", item->itemId, item->Count(), item->Level());
    return held;
}

std::vector<Ref<LItem>> LItemManager::getItemsByTag(const std::string& tag) const {
    std::vector<Ref<LItem>> found;
    for (const auto& item : items_)
        if (item->tag == tag) found.push_back(*item);
    return found;
}
