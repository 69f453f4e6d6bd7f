#pragma once
#include "progress/LPayItem.h"

#include <unordered_map>

/// The price entries of one item.
struct LPayConfigItem {
    int itemId = 0;
    std::vector<LPayItem> datas; ///< by kind and count

    /// Entries separated by '|'.
    static LPayConfigItem Parse(int itemId, const std::string& content);
};

/// The goods price table: what each deal with an item costs. Empty until the maker's SDK has started.
class LPaymentConfigManager {
public:
    /// Reads the channel's table. Entries stay good when it is read again, as after a guest's login.
    static void Initialize();

    /// The entries of an item; null when it has none.
    static const LPayConfigItem* GetPayConfig(int itemId);
    /// The entry for a deal: the first that covers the count, or with `forceMath` exactly that count. For diamonds and
    /// gold the largest one serves when none covers it.
    static const LPayItem* GetPayConfigItem(int itemId, int count, DealPayReason reason, bool forceMath);

private:
    std::unordered_map<int, LPayConfigItem> configs;
    std::string source; ///< the table as it was read
};
