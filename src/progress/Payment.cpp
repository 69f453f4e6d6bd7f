#include "progress/Payment.h"

#include "progress/DataManager.h"
#include "progress/LItemManager.h"

void Payment::AddItem(int itemId, int num) {
    const bool isStone = itemId >= EnergyStone::StoneStar && itemId <= EnergyStone::StoneEnd;
    if (isStone && GetItem(itemId)) {
        if (num <= 0) return; // stones leave one by one
        DataManager::Instance->AddStoneIndex(itemId, num);
    }
    LItemManager::Instance().AddItem(itemId, num);
}

bool Payment::UseItem(int itemId, int num, int forItemId) {
    return LItemManager::Instance().UseItem(itemId, num, LogData::Get(升级物品, forItemId, 1, -1));
}

Ref<LItem> Payment::GetItem(int itemId) { return LItemManager::Instance().GetItem(itemId); }
