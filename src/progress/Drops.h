#pragma once
#include "foundation/SharedRecords.h"

#include <optional>

/// What an entry of a drop list brings this time, if anything.
std::optional<itemGet> RollDrop(const ItemList& entry);
