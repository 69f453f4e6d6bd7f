// The fighting power: one number for all that makes a hero strong.
#include "progress/DataManager.h"

#include "foundation/ConfigData.h"

#include <cmath>

namespace {

constexpr int PetPart = 10; ///< a hero gets the tenth part of each pet

struct Strength {
    float atk = 0, life = 0, critRate = 0, critDamage = 0, dodgeRate = 0;

    void operator+=(const Strength& other) {
        atk += other.atk;
        life += other.life;
        critRate += other.critRate;
        critDamage += other.critDamage;
        dodgeRate += other.dodgeRate;
    }
    double Power() const {
        const double attack = 4.0 * atk;
        return attack + 0.6 * life + critRate * attack * (critDamage + 1) + 500 * dodgeRate;
    }
};

} // namespace

void DataManager::GetPower() {
    const ConfigData& tables = ConfigData::Instance();

    double petPower = 0;
    float petAtk = 0, petLife = 0;
    for (int i = 0; i < static_cast<int>(_savePets.size()); ++i) {
        if (!_savePets[i].isHave) continue;
        const Pet_Data& pet = tables.petConfigData.at(i).atMost(_savePets[i].petLevel);
        const float star = GetCurPetStarProptyList(i).at(_savePets[i].petStageI - 1).addNum;
        const auto atk = static_cast<float>(pet.atk), life = static_cast<float>(pet.life);
        petPower += pet.petBasic + Strength{atk, life, pet.critRate, pet.critDamage}.Power();
        petAtk += star * atk;
        petLife += star * life;
    }

    const HallowData relics = GetHallowAdd();
    for (int i = 0; i < static_cast<int>(_savePlayers.size()); ++i) {
        const SavePlayer& player = _savePlayers[i];
        const Hero_Data& hero = tables.roleConfigData.at(i).atMost(player.level);

        const std::vector<StarProperty> stars = GetCurRoleStarProptyList(i);
        const float multiple = stars.at(player.stageI - 1).addNum;
        const auto bonus = [&](ProptyType type) { return GetStarAdd(stars, player.stageI, type) / 100; };

        Strength all{multiple * (1 + relics.atkAddPercent) * hero.atk,
                     multiple * (1 + relics.lifeAddPercent) * hero.life,
                     multiple * (1 + relics.critRateAddPercent) * (bonus(ProptyType::暴击) + hero.critRate),
                     multiple * (1 + relics.critDamageAddPercent) * (bonus(ProptyType::暴伤) + hero.critDamage),
                     multiple * (1 + relics.dodgeRateAddPercent) * (bonus(ProptyType::闪避) + hero.dodgeRate)};

        const Equip_Data& weapon = WeaponRow(i);
        all += {weapon.atkAdd + petAtk / PetPart, weapon.lifeAdd + petLife / PetPart, weapon.critRateAdd,
                weapon.critDamageAdd, weapon.dodgeRateAdd};
        for (const auto& [socket, stone] : GetWeaponStone(GetWeaponItemId(i, player.weaponI)))
            all += {stone.atkAdd(), stone.lifeAdd(), stone.critRateAdd(), stone.critDamageAdd(), stone.dodgeRateAdd()};

        const int skills =
            player.saveSkills[0].skillLevel + player.saveSkills[1].skillLevel + player.saveSkills[2].skillLevel;
        const double power = all.Power() + static_cast<double>(all.atk) * skills / 100 + petPower / PetPart;
        fighterPower[i] = static_cast<int>(std::nearbyint(power));
    }
}
