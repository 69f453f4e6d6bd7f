#pragma once
#include "progress/LItem.h"
#include "sdk/LogData.h"

#include <memory>
#include <unordered_map>
#include <vector>

/// The item store: how many of each item of the catalog the player has. Each change of a count is stored and told as an
/// `LItemCountChangeEvent`, each change of a level as an `LItemUpgradeEvent`. The game reaches it through `Payment`.
class LItemManager {
public:
    static LItemManager& Instance();

    /// Fills the store from the catalog "items".
    void LoadConfig();

    /// Empty when the catalog lacks the item.
    Ref<LItem> GetItem(int itemId) const;

    void AddItem(int itemId, int num) { DealChangeItem(itemId, num, {}); }
    bool UseItem(int itemId, int num, const std::optional<LogData>& logData);
    /// Adds to a count or takes from it: false, and nothing happens, when there are too few.
    bool DealChangeItem(int itemId, int nums, const std::optional<LogData>& logData);

    void UpgradeItem(int itemId, int upgradeLevel);
    /// Overwrites count and level without telling anybody.
    void SynchronizeItem(int itemId, int count, int level);

    /// Everything held, as "id_count_level,".
    std::string GetItemDataString() const;

    /// All items in the catalog's order.
    const std::vector<std::unique_ptr<LItem>>& getItems() const { return items_; }

private:
    std::vector<std::unique_ptr<LItem>> items_;
    std::unordered_map<int, LItem*> itemMaps_;
};
