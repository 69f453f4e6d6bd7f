#pragma once
#include "progress/ItemIdEnum.h"
#include "progress/LItem.h"
#include "progress/LPayItem.h"

/// The wallet: gold, diamonds, fragments, materials and energy stones, by `ItemIdEnum`.
class Payment {
public:
    /// Energy stones are also registered one by one.
    static void AddItem(int itemId, int num);
    /// Spends; false, and nothing happens, when there are too few. `forItemId` is what it was spent on.
    static bool UseItem(int itemId, int num, int forItemId);
    static bool Has(int itemId, int num) { return GetItem(itemId)->Count() >= num; }
    /// Empty when the catalog lacks the item.
    static Ref<LItem> GetItem(int itemId);

    /// What a deal costs by the price table; null when it has no such deal.
    static const LPayItem* GetPayConfigItem(int itemId, int count = 1, DealPayReason reason = DealPayReason::购买,
                                            bool forceMath = false);

    /// Leaves the game as the channel wants it, on a device with a dialog.
    static void ExitGame();
    /// Hands what the player holds to the maker's service.
    static void GameArchive();
};
