#include "progress/Drops.h"

#include "engine/World.h"
#include "progress/ItemIdEnum.h"

std::optional<itemGet> RollDrop(const ItemList& entry) {
    if (entry.id == 0 || world().random.real(0, 1) > entry.achiveRate) return {};
    const int most = std::max(entry.maxNum - 1, entry.minNum);
    return itemGet{static_cast<ItemIdEnum>(entry.id), world().random.whole(entry.minNum, most)};
}
