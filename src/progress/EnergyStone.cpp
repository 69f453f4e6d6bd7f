#include "progress/EnergyStone.h"

#include "engine/World.h"
#include "engine/content/Preferences.h"
#include "foundation/ConfigData.h"
#include "progress/DataManager.h"

#include <fmt/core.h>

namespace {

/// A bonus: where the chance part is stored, and the row's fields that make it.
struct Bonus {
    const char* key;
    float EnergyStone_Data::*base;
    float EnergyStone_Data::*min;
    float EnergyStone_Data::*max;
};

using Row = EnergyStone_Data;
constexpr Bonus Life{"_LifeAdd", &Row::lifeBase, &Row::lifeAddMin, &Row::lifeAddMax};
constexpr Bonus Attack{"_AtkAdd", &Row::atkBase, &Row::atkAddMin, &Row::atkAddMax};
constexpr Bonus MoveSpeed{"_MoveSpeedAdd", &Row::moveSpeedBase, &Row::moveSpeedAddMin, &Row::moveSpeedAddMax};
constexpr Bonus CritRate{"_CritRateAdd", &Row::critRateBase, &Row::critRateAddMin, &Row::critRateAddMax};
constexpr Bonus CritDamage{"_CritDamageAdd", &Row::critDamageBase, &Row::critDamageAddMin, &Row::critDamageAddMax};
constexpr Bonus DodgeRate{"_DodgeRateAdd", &Row::dodgeRateBase, &Row::dodgeRateAddMin, &Row::dodgeRateAddMax};
constexpr std::array Bonuses{Life, Attack, MoveSpeed, CritRate, CritDamage, DodgeRate};

float valueOf(const Bonus& bonus, const Row& row, const std::string& stone) {
    Stored<float> chance(stone + bonus.key, 0);
    if (chance == 0 && row.*bonus.min != row.*bonus.max) chance = world().random.real(row.*bonus.min, row.*bonus.max);
    return row.*bonus.base + chance;
}

void setChance(const Bonus& bonus, const std::string& stone, float chance) {
    world().preferences->set(stone + bonus.key, chance);
}

} // namespace

std::string EnergyStone::Key() const { return fmt::format("Stone{}_{}", stoneId, index); }
std::string EnergyStone::LevelKey() const { return fmt::format("EnergyStoneLevel{}_{}", stoneId, index); }

Stored<int> EnergyStone::level() const { return {LevelKey(), 1}; }
Stored<int> EnergyStone::isEquip() const { return {Key(), 0}; }

const EnergyStone_Data& EnergyStone::Row() const {
    return ConfigData::Instance().stoneConfigData.at(DataManager::GetWeaponEngryStoneId(stoneId)).at(level());
}
int EnergyStone::quality() const { return Row().quality; }
const std::string& EnergyStone::name() const { return Row().name; }
bool EnergyStone::isFor(int hero) const { return stoneId < ZhuanShuStone01 || stoneId == ZhuanShuStone01 + hero; }

float EnergyStone::lifeAdd() const { return valueOf(Life, Row(), Key()); }
float EnergyStone::atkAdd() const { return valueOf(Attack, Row(), Key()); }
float EnergyStone::moveSpeedAdd() const { return valueOf(MoveSpeed, Row(), Key()); }
float EnergyStone::critRateAdd() const { return valueOf(CritRate, Row(), Key()); }
float EnergyStone::critDamageAdd() const { return valueOf(CritDamage, Row(), Key()); }
float EnergyStone::dodgeRateAdd() const { return valueOf(DodgeRate, Row(), Key()); }

void EnergyStone::SetLifeAdd(float chance) const { setChance(Life, Key(), chance); }
void EnergyStone::SetAtkAdd(float chance) const { setChance(Attack, Key(), chance); }
void EnergyStone::SetMoveSpeedAdd(float chance) const { setChance(MoveSpeed, Key(), chance); }
void EnergyStone::SetCritRateAdd(float chance) const { setChance(CritRate, Key(), chance); }
void EnergyStone::SetCritDamageAdd(float chance) const { setChance(CritDamage, Key(), chance); }
void EnergyStone::SetDodgeRateAdd(float chance) const { setChance(DodgeRate, Key(), chance); }

void EnergyStone::Clear() const {
    Preferences& stored = *world().preferences;
    stored.remove(LevelKey());
    stored.remove(Key());
    for (const Bonus& bonus : Bonuses) stored.remove(Key() + bonus.key);
}
