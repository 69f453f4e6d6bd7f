#include "spare/GameItemManager.h"

#include "engine/content/Preferences.h"
#include "foundation/ConstData.h"

#include <algorithm>
#include <numeric>

void GameItemManager::onCreate() {
    Preferences& store = *world().preferences;
    if (store.getInt("IsFirstRun") != 0) return;
    for (const std::string role : ConstData::RoleNames) {
        for (const char* item : {"DefaultWeapon", "DefaultArmor"}) {
            RoleEquiList[role].push_back(std::make_shared<Equiptment>());
            RoleEquiList[role].back()->name = role + item;
        }
        PackSacks[role];
    }
    store.set("IsFirstRun", 1);
}

namespace {
template <class List>
const List* ListOf(const std::map<std::string, List>& lists, const std::string& role) {
    const auto found = lists.find(role);
    return found == lists.end() ? nullptr : &found->second;
}
} // namespace

const std::vector<GameItemManager::Good>* GameItemManager::getRoleEquipmentList(const std::string& role) const {
    return ListOf(PackSacks, role);
}
const std::vector<GameItemManager::Worn>* GameItemManager::GetRoleEquipmentList(const std::string& role) const {
    return ListOf(RoleEquiList, role);
}

bool GameItemManager::AddGoodsToPacks(const std::string& role, const Good& goods) {
    const auto pack = PackSacks.find(role);
    if (pack == PackSacks.end() || pack->second.size() >= ConstData::MaxEquitmentCount) return false;
    pack->second.push_back(goods);
    return true;
}

bool GameItemManager::RemoveGoodsInPack(const std::string& role, const Good& goods) {
    const auto pack = PackSacks.find(role);
    return pack != PackSacks.end() && std::erase(pack->second, goods) > 0;
}

bool GameItemManager::DropEquitment(const std::string&, const Worn& item) {
    item->isDrop = true;
    return false;
}

bool GameItemManager::TakeoffEquitment(const std::string& role, const Worn& item) {
    if (!AddGoodsToPacks(role, item)) return false;
    const auto worn = RoleEquiList.find(role);
    if (worn == RoleEquiList.end()) return false;
    item->isDrop = false;
    return std::erase(worn->second, item) > 0;
}

bool GameItemManager::EquimentUpgrade(const Worn& item) {
    if (item->level >= item->maxLevel) return false;
    item->UpdateLeve();
    return true;
}

float GameItemManager::ScalePackgoods(const std::string& role) const {
    const std::vector<Good>* const pack = getRoleEquipmentList(role);
    if (!pack) return 0;
    return std::accumulate(pack->begin(), pack->end(), 0.0F,
                           [](float sum, const Good& one) { return sum + static_cast<float>(one->price); });
}

void GameItemManager::SortPack(const std::string& role) {
    const auto pack = PackSacks.find(role);
    if (pack == PackSacks.end()) return;
    std::ranges::stable_sort(pack->second, [](const Good& a, const Good& b) { return a->price < b->price; });
}

float GameItemManager::SaleGoods(const std::string& role, const Good& item) {
    return RemoveGoodsInPack(role, item) ? static_cast<float>(item->price) : 0;
}
