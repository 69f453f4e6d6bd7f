#pragma once
#include "foundation/SharedRecords.h"

#include <functional>
#include <vector>

/// What something costs: so many of each of these items.
using Price = std::vector<CostItemNum>;

/// Whether the player holds all of it.
bool CanPay(const Price& price);

/// The counter of every shop and upgrade: takes the whole price and says yes. When something is missing it takes
/// nothing, says no, and offers the first thing that is short. `again` runs when the player has bought that from the
/// offer itself, which only goes for crystals. `forItemId` is what the price is paid for.
bool Pay(const Price& price, int forItemId, std::function<void()> again = {});
