#include "progress/LPaymentConfigManager.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/content/Resources.h"
#include "foundation/Texts.h"
#include "progress/ItemIdEnum.h"
#include "sdk/LChannelID.h"
#include "sdk/VeloSDKManager.h"

#include <algorithm>
#include <set>

#include <pugixml.hpp>

LPayConfigItem LPayConfigItem::Parse(int itemId, const std::string& content) {
    LPayConfigItem config{itemId, {}};
    for (const std::string_view entry : split(content, '|'))
        config.datas.push_back(LPayItem::Parse(std::string(entry)));
    std::ranges::stable_sort(config.datas, std::less());
    return config;
}

void LPaymentConfigManager::Initialize() {
    // A channel can have prices of its own.
    const std::string table = "data/payConfig";
    std::string text;
    for (const std::string& path : {table + "-v" + toLower(LChannelID::Current()),
                                    table + "-v" + VeloSDKManager::Instance()->scriptDefineSymbol, table})
        if (text.empty()) text = world().resources->text(path).value_or("");
    auto& [configs, source] = world().only<LPaymentConfigManager>();
    if (text == source) return;
    source = text;

    pugi::xml_document document;
    const pugi::xml_parse_result result = document.load_string(text.c_str());
    if (!result) return Log::fault("{}: {}", table, result.description());

    configs.clear();
    std::set<int> ids;
    for (const pugi::xml_node& node : document.child("LPayConfigs").child("items").children("LPayConfigItem")) {
        const int itemId = node.child("itemId").text().as_int();
        const LPayConfigItem& config = configs[itemId] =
            LPayConfigItem::Parse(itemId, node.child("content").text().as_string());
        for (const LPayItem& one : config.datas)
            if (one.id > 0 && !ids.insert(one.id).second) Log::warning("计费价格信息ID有冲突：{}", one.id);
    }
}

const LPayConfigItem* LPaymentConfigManager::GetPayConfig(int itemId) {
    const auto& configs = world().only<LPaymentConfigManager>().configs;
    const auto found = configs.find(itemId);
    return found == configs.end() ? nullptr : &found->second;
}

const LPayItem* LPaymentConfigManager::GetPayConfigItem(int itemId, int count, DealPayReason reason, bool forceMath) {
    const LPayConfigItem* config = GetPayConfig(itemId);
    const LPayItem* largest = nullptr;
    if (!config) return nullptr;
    for (const LPayItem& one : config->datas) {
        if (one.isBuy != reason) continue;
        largest = &one;
        if (forceMath ? one.count == count : one.count >= count) return &one;
    }
    const bool isMoney = itemId == ZuanShi || itemId == JinBi;
    return isMoney && !forceMath ? largest : nullptr;
}
