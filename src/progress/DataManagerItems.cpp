// Which item stands for which hero, pet, relic or weapon, and what the record gets when one is granted.
#include "progress/DataManager.h"

#include "engine/Log.h"
#include "progress/EnargyManager.h"
#include "progress/Payment.h"

#include <algorithm>

namespace {

constexpr std::array Heroes{SuoWei, KeLing, ZeLiuEn, AnYingZeLiuEn, HuangJinSuoWei, BaoYan};
constexpr std::array Pets{DianZiDuYuKan, ShengShouRuiNuoSa, JiFengKuiTuEn, ShiZiXingFeiManZhuo};
constexpr std::array PetFragments{DianZiDuYuKanSuiPian, ShengShouRuiNuoSaSuiPian, JiFengKuiTuEnSuiPian,
                                  ShiZiXingFeiManZhuoSuiPian};
constexpr std::array Relics{ChengSuHuoHua, QiFeiDuoWenQiXi, MuKanHuiZhang, HuoHuaLengJing, LanTaiGuangHuan};

/// By hero: the stages of the first weapon, then the second and the third.
constexpr int WeaponStages = 3;
constexpr std::array<std::array<ItemIdEnum, 5>, 6> Weapons{{
    {HuoZhiHun0, YanZhiHun0, HongLianZhiHun0, BingLeiPo, DaDiZhenNu},
    {LiangYinRen, YueGuangRen, XinYueRen, YaTeLanDiSiZhiRen, BingRenQianXun},
    {PuTongGuangJian, LeiGuangJian, TianLeiShan, LeiHuLiRen, ShenShengTianTang},
    {SongNiGuangJian, SongNiLeiGuang, TianLeiChengJie, HeiAnMoJian, SongNiShengJian},
    {HuoZhiHun1, YanZhiHun1, HongLianZhiHun1, GangTieZhiXin, ShanYaoHuangJinZhiLi},
    {HuoZhiLi, YanZhiLi, BaoYanZhiLi, GangTieZhiYan, ZhengYiYanQuan},
}};

const std::map<int, std::vector<ItemIdEnum>> Packs{
    {ShuangXingLiBao, {JiFengKuiTuEn, AnYingZeLiuEn, SongNiShengJian, HuangJinSuoWei, ShanYaoHuangJinZhiLi}},
    {LeiGuangLiBao, {ZeLiuEn, LeiHuLiRen}},
    {YingXiongLiBao, {SuoWei, ZeLiuEn, AnYingZeLiuEn, HuangJinSuoWei}},
    {ChongWuLiBao, {DianZiDuYuKan, ShengShouRuiNuoSa, JiFengKuiTuEn}},
    {LengJingLiBao, {HuoHuaLengJing}},
};

constexpr std::array FragmentsForCard{0, 10, 20, 30, 60, 110}; ///< by the card's stars
constexpr int GenesForSecondPet = 10;

template <class List>
std::optional<int> placeOf(int itemId, const List& items) {
    const auto found = std::ranges::find(items, itemId);
    if (found == items.end()) return {};
    return static_cast<int>(found - items.begin());
}
template <class List>
int itemAt(const List& items, int place, ItemIdEnum otherwise) {
    return place >= 0 && place < static_cast<int>(items.size()) ? items[place] : otherwise;
}

/// Makes a hero, pet, relic or weapon the player's own; other items change nothing.
void own(DataManager& data, int itemId) {
    if (const auto hero = placeOf(itemId, Heroes)) data._savePlayers.at(*hero).isHave = true;
    if (const auto pet = placeOf(itemId, Pets)) data._savePets.at(*pet).isHave = true;
    if (const auto relic = placeOf(itemId, Relics)) data._saveHallows.at(*relic).isHave = true;

    for (int i = 0; i < static_cast<int>(data._savePlayers.size()); ++i) {
        const auto place = placeOf(itemId, Weapons[i]);
        if (!place) continue;
        SavePlayer& hero = data._savePlayers[i];
        if (*place >= WeaponStages) {
            hero.saveWeapons[*place - WeaponStages + 1].isHave = true;
            if (itemId == LeiHuLiRen && hero.weaponI == 0) hero.weaponI = 1;
        } else {
            hero.saveWeapons[0].isHave = true;
            const int stage = *place + 1;
            if (stage == WeaponStages || hero.saveWeapons[0].weaponStageI <= 1) data.SetWeaponStage(i, stage);
        }
    }
}

} // namespace

bool DataManager::IsWalletItem(int itemId) {
    constexpr std::array Currencies{ZuanShi, JinBi, XingZhiChen, LanTaiShuiJing, Kejishi, Jiejing, KeJiJiYin};
    return placeOf(itemId, Currencies) || placeOf(itemId, PetFragments) ||
           (itemId >= Role01_SuiPian && itemId <= EnergyStone::StoneEnd);
}

void DataManager::AddGameItem(int itemId, int cnt) {
    if (IsWalletItem(itemId))
        Payment::AddItem(itemId, cnt);
    else
        ChangeItemCount(itemId, cnt);
}

void DataManager::ChangeItemCount(int itemId, int count) {
    if (count > 0) Grant(itemId, count);
    SetSaveData();
}

void DataManager::Grant(int itemId, int count) {
    if (itemId >= BaoYan && itemId <= BaoYanLiBao) {
        Log::error("item {} belongs to a hero that isn't in the game", itemId);
    } else if (itemId == TiLi) {
        EnargyManager::self->AddEnargy(count);
    } else if (itemId >= KeSun && itemId <= YongHuYuan) {
        GrantHeroCard(itemId - KeSun, count);
    } else if (itemId == ShengShouRuiNuoSa && _savePets[1].isHave) {
        Payment::AddItem(KeJiJiYin, GenesForSecondPet);
    } else if (const auto pack = Packs.find(itemId); pack != Packs.end()) {
        for (const int item : pack->second) own(*this, item);
        if (itemId == ShuangXingLiBao) _savePlayers[3].weaponI = _savePlayers[4].weaponI = 2;
    } else {
        own(*this, itemId);
    }
}

void DataManager::GrantHeroCard(int hero, int stars) {
    if (CheckRolePiece(stars) == 0) {
        Log::error("there is no hero card of {} stars", stars);
        return;
    }
    SavePlayer& player = _savePlayers.at(hero);
    if (player.isHave) {
        Payment::AddItem(Role01_SuiPian + hero, CheckRolePiece(stars));
        return;
    }
    player.isHave = true;
    player.stageI = std::max(player.stageI, stars);
}

int DataManager::CheckRolePiece(int stage) {
    return stage > 0 && stage < static_cast<int>(FragmentsForCard.size()) ? FragmentsForCard[stage] : 0;
}

int DataManager::GetPetIdWithItemId(int itemId) { return placeOf(itemId, Pets).value_or(0); }

int DataManager::GetPlayerItemId(int hero) {
    if (hero < 0 || hero >= static_cast<int>(Heroes.size())) Log::error("有新加角色没有添加");
    return itemAt(Heroes, hero, SuoWei);
}

int DataManager::GetSuiPianItemIdByRoleID(int hero) {
    constexpr std::array Fragments{Role01_SuiPian, Role02_SuiPian, Role03_SuiPian,
                                   Role04_SuiPian, Role05_SuiPian, Role02_SuiPian};
    if (hero < 0 || hero >= static_cast<int>(Fragments.size())) Log::error("有新加角色没有添加");
    return itemAt(Fragments, hero, Role01_SuiPian);
}

int DataManager::GetPetItemId(int pet) { return itemAt(Pets, pet, DianZiDuYuKan); }
int DataManager::GetFragmentId(int pet) { return itemAt(PetFragments, pet, DianZiDuYuKanSuiPian); }
int DataManager::GetHolyItemId(int holyI) { return itemAt(Relics, holyI, ChengSuHuoHua); }

int DataManager::GetWeaponItemId(int playerId, int weaponI) const {
    if (playerId < 0 || playerId >= static_cast<int>(Weapons.size())) {
        Log::error("新加角色武器没有添加！！！");
        return HuoZhiHun0;
    }
    const auto& items = Weapons[playerId];
    if (weaponI != 0) return weaponI == 1 ? items[WeaponStages] : items[WeaponStages + 1];
    const bool isInGame = playerId < static_cast<int>(_savePlayers.size());
    const int stage = isInGame ? _savePlayers[playerId].saveWeapons[0].weaponStageI : 1;
    return stage >= 1 && stage <= WeaponStages ? items[stage - 1] : HuoZhiHun0;
}

int DataManager::GetWeaponEngryStoneId(int itemId) {
    if (EnergyStone::IsStone(itemId)) return itemId - EnergyStone::StoneStar + 1;
    Log::error("有新能源石没有添加");
    return EnergyStone::StoneStar;
}

int DataManager::GetWeaponEngryStoneItemId(int kind) {
    if (kind >= 1 && kind <= 5) return HuoZhiShi + kind - 1;
    Log::error("有新能源石没有添加");
    return HuoZhiShi;
}

int DataManager::GetUseItemId(int itemType) {
    constexpr std::array Items{JinBi,
                               ZuanShi,
                               XingZhiChen,
                               LanTaiShuiJing,
                               DianZiDuYuKanSuiPian,
                               ShengShouRuiNuoSaSuiPian,
                               JiFengKuiTuEnSuiPian,
                               JinBi,
                               JinBi,
                               JinBi,
                               ShiZiXingFeiManZhuoSuiPian};
    return itemAt(Items, itemType, JinBi);
}
