#pragma once
#include <string>
#include <vector>

enum class DealPayReason : int {
    升级 = 0,     ///< up to a level
    购买 = 1,     ///< so many units
    一键满级 = 2, ///< to the highest level at once
};

enum class LPayRewardType : int { 添加物品 = 1, 升级物品 = 2, 保存键值 = 3 };

/// One thing that comes with a deal.
struct LPayRewardInfo {
    int type = -1; ///< an `LPayRewardType`
    int itemId = -1;
    int count = -1;
    std::string key, value;
};

/// So many of a material.
struct LPayMaterial {
    int itemId = 0;
    int count = 0;
    bool operator==(const LPayMaterial&) const = default;
};

/// What one deal costs.
struct LPayItem {
    int id = -2; ///< above 0 it names this entry in the whole table
    DealPayReason isBuy = DealPayReason::升级;
    int count = 0; ///< units, or the level reached
    int priceInCoin = 0;
    int priceInDiamond = 0;
    std::vector<LPayMaterial> priceInFragments;
    int priceInLess = 0; ///< shown in brackets behind a price
    std::string giveReward;

    /// Reads an entry of the table: "kind_count_gold_diamonds_materials__less__rewards_id". It stops at the first field
    /// that is missing or no number; the rest keeps its defaults.
    static LPayItem Parse(const std::string& text);

    bool operator<(const LPayItem& other) const; ///< by kind, then by count
    std::string ToString() const;

    std::vector<LPayRewardInfo> GetRewards() const;
    void GiveReward() const;
};
