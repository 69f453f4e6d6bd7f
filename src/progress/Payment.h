#pragma once
#include "progress/ItemIdEnum.h"
#include "progress/LItem.h"

/// The wallet: gold, diamonds, fragments, materials and energy stones, by `ItemIdEnum`.
class Payment {
public:
    /// Energy stones are also registered one by one.
    static void AddItem(int itemId, int num);
    /// Spends; false, and nothing happens, when there are too few. `forItemId` is what it was spent on.
    static bool UseItem(int itemId, int num, int forItemId);
    /// Empty when the catalog lacks the item.
    static Ref<LItem> GetItem(int itemId);
};
