#include "progress/Price.h"

#include "foundation/TableRecords.h"
#include "progress/DataManager.h"
#include "progress/Payment.h"

#include <algorithm>

bool CanPay(const Price& price) {
    return std::ranges::all_of(price, [](const CostItemNum& cost) { return Payment::Has(cost.itemType, cost.num); });
}

Price LevelPrice(const Hero_Data& row) {
    return {{JinBi, row.costCoin}, {ZuanShi, row.costDaimond}, {LanTaiShuiJing, row.costCrystal}};
}

Price LevelPrice(const Equip_Data& row) { return {{JinBi, row.costCoin}}; }

Price LevelPrice(const SkillLevelUp_Data& row) { return {{XingZhiChen, row.costStarDust}}; }

Price LevelPrice(const Pet_Data& row) {
    const auto fragment = static_cast<ItemIdEnum>(DataManager::GetFragmentId(row.id));
    return {{JinBi, row.costCoin}, {ZuanShi, row.costDiamond}, {fragment, row.costFragment}};
}
