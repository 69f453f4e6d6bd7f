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

    void UpgradeItem(int itemId, int upgradeLevel); ///< by so many levels
    void UpgradeItemTo(int itemId, int levelTo);    ///< to a level
    /// Overwrites count and level without telling anybody.
    void SynchronizeItem(int itemId, int count, int level);

    /// An item of its own with the catalog's words, to show or to reckon with: it is never stored. A negative count or
    /// level is the player's. Null when the catalog lacks the item.
    std::unique_ptr<LItem> CloneItem(int itemId, int count, int level) const;

    /// A text that is kept for an item.
    static void SaveItemJsonData(int itemId, const std::string& jsonData);
    static std::string GetItemJsonData(int itemId, const std::string& defaultVal);

    /// Everything held, as "id_count_level,".
    std::string GetItemDataString() const;

    /// All items in the catalog's order, or those of one group.
    const std::vector<std::unique_ptr<LItem>>& getItems() const { return items_; }
    std::vector<Ref<LItem>> getItemsByTag(const std::string& tag) const;

private:
    std::vector<std::unique_ptr<LItem>> items_;
    std::unordered_map<int, LItem*> itemMaps_;
};
