#include "combat/AnimaPoint.h"
#include "combat/Player.h"
#include "combat/RoleSpawn.h"
#include "engine/Log.h"
#include "foundation/ConfigData.h"
#include "foundation/Texts.h"
#include "progress/DataManager.h"
#include "stage/LevelManger.h"

/// Reckons what he fights with: his table row times his stars, then relics, weapon, pets and the weapon's stones.
void Player::ReadData() {
    const DataManager& progress = *DataManager::Instance;
    const Hero_Data& row = ConfigData::Instance().roleConfigData.at(RoleID).at(level);

    // Each star so far adds its bonus; the last one's multiplier counts.
    const std::vector<StarProperty> stars = progress.GetCurRoleStarProptyList(RoleID);
    const int starCount = progress._savePlayers.at(RoleID).stageI;
    const float multiplier = stars.at(starCount - 1).addNum;
    const auto starBonus = [&](ProptyType type) { return DataManager::GetStarAdd(stars, starCount, type) / 100; };

    HpBase = multiplier * row.life;
    AttackBase = multiplier * row.atk;
    CritRate = starBonus(ProptyType::暴击) + multiplier * row.critRate;
    CritDamage = starBonus(ProptyType::暴伤) + multiplier * row.critDamage;
    DodgeRate = starBonus(ProptyType::闪避) + multiplier * row.dodgeRate;
    DodgeBonus = multiplier * row.dodgeBonus;
    moveSpeed = row.moveSpeed;
    KillRate = row.killRate;

    SetHallowDataAdd();
    SetWeaponDataAdd();
    SetPetDataAdd();
    SetStoneDataAdd();

    // Some stages lend him strength.
    const LevelInfor* const stage = LevelManger::Instance->JourneyStage();
    if (!stage || !stage->isStrongPlayer) return;
    for (float* stat : {&HpBase, &AttackBase, &CritRate, &CritDamage, &DodgeRate, &DodgeBonus})
        *stat *= stage->strongMultiple;
}

void Player::SetSkillAttackData() {
    const auto& rows = ConfigData::Instance().skillDamageConfigData;
    const auto& saved = PlayerRecord::Instance->_savePlayers.at(RoleID).saveSkills;
    for (std::size_t i = 0; i < skills.size(); ++i) {
        const NormalSkill& skill = *skills[i].MidSkill;
        const auto levels = rows.find(skill.skillTypeId);
        if (levels == rows.end())
            return Log::error("找不到技能{},技能xml表有问题，策划请检查配置表", skill.skillTypeId);
        const int level = saved.at(i).skillLevel;
        const auto row = levels->second.find(level);
        if (row == levels->second.end())
            return Log::error("{},技能xml表有问题，策划请检查配置表,找不到技能等级{}的数值", skill.skillTypeId, level);
        if (row->second.damagePointAmount.empty()) {
            Log::error("{},等级{}没有配置DamagePoints", row->second.name, level);
            continue;
        }
        const auto nodes = split(row->second.damagePointAmount, ';');
        for (std::size_t k = 0; k < std::min(nodes.size(), skill.SkillSteps.size()); ++k) {
            const auto numbers = AnimaPoint::NumbersOf(nodes[k]);
            const Ref<RoleSpawn> hit = skill.SkillSteps[k].skillStepTF->get<RoleSpawn>();
            if (hit && numbers) hit->setParma(numbers->first, numbers->second);
        }
    }
}

/// Relics raise what his row and stars give.
void Player::SetHallowDataAdd() {
    const HallowData relics = DataManager::Instance->GetHallowAdd();
    AttackBase += AttackBase * relics.atkAddPercent;
    HpBase += HpBase * relics.lifeAddPercent;
    CritRate += CritRate * relics.critRateAddPercent;
    CritDamage += CritDamage * relics.critDamageAddPercent;
    DodgeRate += DodgeRate * relics.dodgeRateAddPercent;
    Log::info("圣器增益加成：hallowAtk={};  hallowHp={};  hallowCritRate={};  hallowCritDamage={};  hallowDodgeRate={}",
              relics.atkAddPercent, relics.lifeAddPercent, relics.critRateAddPercent, relics.critDamageAddPercent,
              relics.dodgeRateAddPercent);
}

/// Whether he owns the weapon that he carries; one on trial adds nothing.
bool Player::ownsWeapon() const {
    const auto& heroes = DataManager::Instance->_savePlayers;
    const auto hero = static_cast<std::size_t>(RoleID), weapon = static_cast<std::size_t>(weaponID);
    return hero < heroes.size() && weapon < heroes[hero].saveWeapons.size() && heroes[hero].saveWeapons[weapon].isHave;
}

void Player::SetWeaponDataAdd() {
    if (!ownsWeapon()) return;
    const int weaponAiID = weaponID + RoleID * SavePlayer::Weapons;
    const Equip_Data& row = ConfigData::Instance().equipConfigData.at(weaponAiID).at(weaponStageI).at(weaponLv);
    HpBase += row.lifeAdd;
    AttackBase += row.atkAdd;
    CritRate += row.critRateAdd;
    CritDamage += CritDamage * row.critDamageAdd; // the one that is a share
    DodgeRate += row.dodgeRateAdd;
}

/// A tenth of each pet, in whole points.
void Player::SetPetDataAdd() {
    const auto& pets = DataManager::Instance->_savePets;
    for (std::size_t i = 0; i < pets.size(); ++i) {
        if (!pets[i].isHave) continue;
        const Pet_Data& row = ConfigData::Instance().petConfigData.at(i).at(pets[i].petLevel);
        HpBase += row.life / 10;
        AttackBase += row.atk / 10;
    }
}

void Player::SetStoneDataAdd() {
    if (!ownsWeapon()) return;
    const DataManager& progress = *DataManager::Instance;
    for (const auto& [socket, stone] : progress.GetWeaponStone(progress.GetWeaponItemId(RoleID, weaponID))) {
        HpBase += stone.lifeAdd();
        AttackBase += stone.atkAdd();
        CritDamage += stone.critDamageAdd();
        CritRate += stone.critRateAdd();
        DodgeRate += stone.dodgeRateAdd();
    }
}

void Player::SetWeapon() {
    for (std::size_t i = 0; i < SwordTfs.size(); ++i) SwordTfs[i]->setActive(static_cast<int>(i) == weaponID);
}

void Player::SetShowSword(bool isShow) {
    if (BeSpecialPlayerOnPet) return;
    isSwordShow = isShow;
    SwordTfFa->setActive(isShow);
}

void Player::SetColor(Color color) {
    for (const Ref<Skin>& skin : listRoleMesh) skin->setColor("_TintColor", color);
}

int Player::getPetSkillId(int id) const {
    if (id != 2) return id;
    for (int i = 2; i < static_cast<int>(skills.size()); ++i)
        if (skills[i].isSetPetSkillWhenStart && static_cast<int>(skills[i].petType) == DataManager::Instance->curPetI)
            return i;
    return id;
}
