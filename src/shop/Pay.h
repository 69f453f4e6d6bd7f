#pragma once
#include "progress/Price.h"

#include <functional>

/// The counter of every shop and upgrade: takes the whole price and says yes. When something is missing it takes
/// nothing, says no, and offers the first thing that is short. `again` runs when the player has bought that from the
/// offer itself, which only goes for crystals. `forItemId` is what the price is paid for.
bool Pay(const Price& price, int forItemId, std::function<void()> again = {});
