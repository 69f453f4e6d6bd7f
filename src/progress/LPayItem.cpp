#include "progress/LPayItem.h"

#include "foundation/Texts.h"
#include "progress/LItemManager.h"
#include "progress/LPlayerUtils.h"
#include "progress/Payment.h"
#include "sdk/LCorvalin.h"

#include <tuple>

#include <fmt/core.h>

LPayItem LPayItem::Parse(const std::string& text) {
    LPayItem item;
    const auto cells = split(text, '_');
    const auto read = [&](std::size_t i, int& value) {
        const auto number = i < cells.size() ? readInt(cells[i]) : std::nullopt;
        if (number) value = *number;
        return number.has_value();
    };
    int kind = 0, unused = 0;
    if (!read(0, kind)) return item;
    item.isBuy = static_cast<DealPayReason>(kind);
    if (!read(1, item.count) || !read(2, item.priceInCoin) || !read(3, item.priceInDiamond)) return item;

    if (cells.size() < 5) return item;
    for (const std::string_view part : split(cells[4], '#')) {
        const auto pair = split(part, '*');
        if (pair.size() < 2) continue;
        const auto id = readInt(pair[0]), count = readInt(pair[1]);
        if (!id || !count) return item;
        item.priceInFragments.push_back({*id, *count});
    }
    if (!read(6, item.priceInLess) || !read(7, unused) || cells.size() < 9) return item;
    item.giveReward = cells[8];
    read(9, item.id);
    return item;
}

bool LPayItem::operator<(const LPayItem& other) const {
    return std::tie(isBuy, count) < std::tie(other.isBuy, other.count);
}

std::string LPayItem::ToString() const {
    std::string price;
    const auto add = [&](int amount, const char* currency) {
        if (amount < 1) return;
        price += fmt::format("{}{}", amount, currency);
        if (priceInLess >= 1) price += fmt::format("({})", priceInLess);
        price += ";   ";
    };
    add(priceInCoin, "金币");
    add(priceInDiamond, "钻石");
    for (const LPayMaterial& material : priceInFragments) price += fmt::format("材料： * {}；", material.count);

    const std::string cost = price.empty() ? "免费" : "需要" + price;
    switch (isBuy) {
    case DealPayReason::购买: return fmt::format("购买 {}个{}", count, cost);
    case DealPayReason::升级: return fmt::format("升级 {}级{}", count, cost);
    default: return "一键满级" + cost;
    }
}

std::vector<LPayRewardInfo> LPayItem::GetRewards() const {
    std::vector<LPayRewardInfo> rewards;
    for (const std::string_view part : split(giveReward, '*')) {
        const auto cells = split(part, '$');
        if (cells.size() < 5) continue;
        const auto type = readInt(cells[0]), item = readInt(cells[1]), count = readInt(cells[2]);
        if (type && item && count)
            rewards.push_back({*type, *item, *count, std::string(cells[3]), std::string(cells[4])});
    }
    return rewards;
}

void LPayItem::GiveReward() const {
    VeloSDKInf* game = LCorvalin::Instance() ? LCorvalin::Instance()->mInf.get() : nullptr;
    for (const LPayRewardInfo& reward : GetRewards()) {
        switch (static_cast<LPayRewardType>(reward.type)) {
        case LPayRewardType::添加物品:
            Payment::AddItem(reward.itemId, reward.count);
            if (game) game->ChangeItemCount(reward.itemId, reward.count, true);
            break;
        case LPayRewardType::升级物品:
            LItemManager::Instance().UpgradeItem(reward.itemId, reward.count);
            if (game) game->UpgradeItem(reward.itemId, reward.count, true);
            break;
        case LPayRewardType::保存键值: LPlayerUtils::Save(reward.key, reward.value); break;
        default: break;
        }
    }
}
