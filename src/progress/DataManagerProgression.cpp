// Questions about the progress: what the stars give, what can still be raised, what it costs, who is strongest.
#include "progress/DataManager.h"

#include "foundation/ConfigData.h"
#include "foundation/News.h"
#include "foundation/PanelShowTips.h"
#include "foundation/Texts.h"
#include "foundation/UIManager.h"
#include "progress/PanelGetNew.h"
#include "progress/Payment.h"
#include "progress/Price.h"

#include <algorithm>
#include <tuple>

namespace {

std::vector<StarProperty> starsOf(int id, const std::vector<StarProperty>& all) {
    std::vector<StarProperty> own;
    std::ranges::copy_if(all, std::back_inserter(own), [&](const StarProperty& star) { return star.roleId == id; });
    return own;
}

/// The first record with an id; null when there is none.
template <class Record>
const Record* recordOf(const std::vector<Record>& records, int Record::*idField, int id) {
    const auto found = std::ranges::find_if(records, [&](const Record& one) { return one.*idField == id; });
    return found == records.end() ? nullptr : &*found;
}

/// One entry of a cost list like "10;20;40"; 0 beyond its ends.
int costAt(std::string_view costs, int place) {
    const auto steps = split(costs, ';');
    return place >= 0 && place < static_cast<int>(steps.size()) ? readInt(steps[place]).value() : 0;
}

} // namespace

std::vector<StarProperty> DataManager::GetCurRoleStarProptyList(int playerId) const {
    return starsOf(playerId, listAllStarPropty);
}
std::vector<StarProperty> DataManager::GetCurPetStarProptyList(int petId) const {
    return starsOf(petId, listPetAllStarPropty);
}

float DataManager::GetStarAdd(const std::vector<StarProperty>& stars, int count, ProptyType type) {
    float sum = 0;
    for (int i = 0; i < count; ++i)
        if (stars.at(i).type == type) sum += stars[i].addPropty;
    return sum;
}

HallowData DataManager::GetHallowAdd() const {
    HallowData sum;
    for (int i = 0; i < static_cast<int>(_saveHallows.size()); ++i) {
        if (!_saveHallows[i].isHave) continue;
        const HallowData& relic = ConfigData::Instance().hallowConfigData.at(i).atMost(_saveHallows[i].hallowLevel);
        for (float HallowData::*share :
             {&HallowData::atkAddPercent, &HallowData::lifeAddPercent, &HallowData::critRateAddPercent,
              &HallowData::critDamageAddPercent, &HallowData::dodgeRateAddPercent})
            sum.*share += relic.*share;
    }
    return sum;
}

const DropLibriay* DataManager::GetDropLibriayById(int DropId) const {
    return recordOf(listBossDrop, &DropLibriay::LibriayId, DropId);
}
const PetConditionUnlock* DataManager::GetPetConditionUnlock(int petId) const {
    return recordOf(petConditionUnlock, &PetConditionUnlock::id, petId);
}

bool DataManager::isBuyAllPet() const { return _savePets[0].isHave && _savePets[1].isHave && _savePets[2].isHave; }

const Hero_Data& DataManager::HeroRow(int hero) const {
    return ConfigData::Instance().roleConfigData.at(hero).atMost(_savePlayers.at(hero).level);
}

const Pet_Data& DataManager::PetRow(int pet) const {
    return ConfigData::Instance().petConfigData.at(pet).atMost(_savePets.at(pet).petLevel);
}

bool DataManager::IsHeroGrown(int hero) const { return _savePlayers.at(hero).level >= HeroRow(hero).levelLimit; }
bool DataManager::IsPetGrown(int pet) const { return _savePets.at(pet).petLevel >= PetRow(pet).levelLimit; }

const LPayItem* DataManager::PetPrice(int pet) const {
    constexpr int ForDiamonds = 1;
    return PetRow(pet).buyCostType == ForDiamonds ? Payment::GetPayConfigItem(GetPetItemId(pet)) : nullptr;
}

const Equip_Data& DataManager::WeaponRow(int hero) const { return WeaponRow(hero, _savePlayers.at(hero).weaponI); }

const Equip_Data& DataManager::WeaponRow(int hero, int weapon) const {
    const WeaponProperty& record = _savePlayers.at(hero).saveWeapons.at(weapon);
    const auto& rows = ConfigData::Instance().equipConfigData.at(hero * SavePlayer::Weapons + weapon);
    return rows.at(record.weaponStageI).atMost(record.weaponLevel);
}

const SkillLevelUp_Data& DataManager::SkillRow(int hero, int skill) const {
    return ConfigData::Instance()
        .skillUpConfigData.at(hero * SavePlayer::Skills + skill)
        .atMost(_savePlayers.at(hero).saveSkills.at(skill).skillLevel);
}

bool DataManager::isWeaponCanUpGrade() const {
    const Equip_Data& row = WeaponRow(curPlayerI);
    return row.level < row.levelLimit && CanPay(LevelPrice(row));
}

bool DataManager::IsSkillCanUpGrade(int hero) const {
    return IsSkillCanUpGrade(hero, 0) || IsSkillCanUpGrade(hero, 1) || IsSkillCanUpGrade(hero, 2);
}

bool DataManager::IsSkillCanUpGrade(int hero, int skill) const {
    const SavePlayer& record = _savePlayers.at(hero);
    const SkillLevelUp_Data& row = SkillRow(hero, skill);
    const bool isOpen = record.isHave && skill < record.stageI; // each star opens one
    return isOpen && row.level < std::min(row.levelLimit, record.level) && CanPay(LevelPrice(row));
}

bool DataManager::IsPetCanUpGrade() const {
    for (int i = 0; i < static_cast<int>(_savePets.size()); ++i) {
        if (!_savePets[i].isHave) continue;
        if (!IsPetGrown(i) && CanPay(LevelPrice(PetRow(i)))) return true;
    }
    return false;
}

int DataManager::GetRoleCostUpNumStart(const Hero_Data& data) const {
    return costAt(data.costTechnologyStone, _savePlayers.at(curPlayerI).stageI - 1);
}
int DataManager::GetPetCostUpNumStart(const Pet_Data& data) const {
    return costAt(data.costTechnologyStone, _savePets.at(curPetI).petStageI - 1);
}
int DataManager::GetWeaponCostUpNumStart(const Equip_Data& data) const {
    const SavePlayer& hero = _savePlayers.at(data.id / SavePlayer::Weapons);
    return costAt(data.costTechnologyStone, hero.saveWeapons[data.id % SavePlayer::Weapons].weaponStars);
}

void DataManager::GetTeamRoles() {
    std::vector<int> heroes;
    for (int i = 0; i < static_cast<int>(_savePlayers.size()); ++i)
        if (_savePlayers[i].isHave) heroes.push_back(i);
    if (heroes.size() < 2) return panelShowTips->ShowWordTips("拥有的英雄低于2位");

    const auto strength = [&](int hero) {
        return std::tuple(_savePlayers[hero].stageI, _savePlayers[hero].level, fighterPower[hero]);
    };
    std::ranges::stable_sort(heroes, [&](int a, int b) { return strength(a) > strength(b); });
    curPlayerI = heroes[0];
    curPlayerArray = {heroes[0], heroes[1]};
}

void DataManager::AwardGetShow(const std::vector<itemGet>& rewards) {
    UIManager::mInstance().Open<PanelGetNew>(EnumUIType::PanelGetNew)->InitGetNewObj(rewards);
    News::mInstance().Gained();
}
