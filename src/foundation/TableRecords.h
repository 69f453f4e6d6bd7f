#pragma once
/// The rows of the static tables. A field's name is also its attribute's name in the table's file, odd spellings
/// included; a field without an attribute stays 0 or empty.

#include "engine/FieldList.h"

#include <string>

/// A hero at a level.
struct Hero_Data {
    int id = 0;
    std::string name;
    int level = 0;
    int stars = 0;
    int life = 0;
    int atk = 0;
    float moveSpeed = 0;
    float critRate = 0;
    float critDamage = 0;
    float dodgeRate = 0;
    float killRate = 0;
    float dodgeBonus = 0;
    int levelLimit = 0; ///< the highest level
    int costCoin = 0;   ///< of the next level; the button shows crystals before diamonds before gold
    int costDaimond = 0;
    int costCrystal = 0;
    std::string costTechnologyStone; ///< of the next star, by star: "10;20;40"

    FIELDS(Hero_Data, id, name, level, stars, life, atk, moveSpeed, critRate, critDamage, dodgeRate, killRate,
           dodgeBonus, levelLimit, costCoin, costDaimond, costCrystal, costTechnologyStone)
};

/// A monster species at a level.
struct Monster_Data {
    int id = 0;
    std::string name;
    int level = 0;
    int life = 0;
    int atk = 0;
    float moveSpeed = 0;
    int shieldValue = 0;
    int levelLimit = 0;
    int monsterDrop = 0;
    float dropRate = 0;
    int dropAmount = 0; ///< coins it drops

    FIELDS(Monster_Data, id, name, level, life, atk, moveSpeed, shieldValue, levelLimit, monsterDrop, dropRate,
           dropAmount)
};

/// A pet at a level.
struct Pet_Data {
    int id = 0;
    std::string name;
    int level = 0;
    int stars = 0;
    int life = 0; ///< a tenth of life and attack goes to the hero
    int atk = 0;
    float moveSpeed = 0;
    float critRate = 0;
    float critDamage = 0;
    int levelLimit = 0;
    int costCoin = 0;
    int costDiamond = 0;
    int costFragment = 0;
    std::string costTechnologyStone;
    int passiveSkill = 0;
    std::string passiveSkillDetail;
    int petBasic = 0;          ///< its part of the power rating
    int creatCostFragment = 0; ///< fragments it is made of
    int buyCostType = 0;       ///< how it is obtained

    FIELDS(Pet_Data, id, name, level, stars, life, atk, moveSpeed, critRate, critDamage, levelLimit, costCoin,
           costDiamond, costFragment, costTechnologyStone, passiveSkill, passiveSkillDetail, petBasic,
           creatCostFragment, buyCostType)
};

struct PropertyDamage_Data {
    int id = 0;
    std::string name;
    int level = 0;
    float triggerRate = 0;
    float duration = 0;
    int levelLimit = 0;
    int perTimeTamage = 0;
    float rateUp = 0;

    FIELDS(PropertyDamage_Data, id, name, level, triggerRate, duration, levelLimit, perTimeTamage, rateUp)
};

struct Item_Data {
    int id = 0;
    std::string name;
    std::string classify;
    int relatedIconID = 0;

    FIELDS(Item_Data, id, name, classify, relatedIconID)
};

/// A weapon with some stars at a level, and what it adds to its hero.
struct Equip_Data {
    int id = 0;
    std::string name;
    int level = 0;
    int stars = 0;
    int qualitys = 0;
    int lifeAdd = 0;
    int atkAdd = 0;
    float moveSpeedAdd = 0;
    float critRateAdd = 0;
    float critDamageAdd = 0;
    float dodgeRateAdd = 0;
    int levelLimit = 0; ///< the highest level at these stars
    int costCoin = 0;
    int costDiamond = 0;
    std::string costTechnologyStone; ///< as in the hero's row
    int relatedProperty = 0;

    FIELDS(Equip_Data, id, name, level, stars, qualitys, lifeAdd, atkAdd, moveSpeedAdd, critRateAdd, critDamageAdd,
           dodgeRateAdd, levelLimit, costCoin, costDiamond, costTechnologyStone, relatedProperty)
};

/// An energy stone at a level. Each of its stats is the base and a rolled extra between the two bounds.
struct EnergyStone_Data {
    int id = 0;
    std::string name;
    int level = 0;
    int quality = 0;
    int decomposeNum = 0; ///< what breaking it up returns
    float lifeBase = 0, lifeAddMin = 0, lifeAddMax = 0;
    float atkBase = 0, atkAddMin = 0, atkAddMax = 0;
    float moveSpeedBase = 0, moveSpeedAddMin = 0, moveSpeedAddMax = 0;
    float critRateBase = 0, critRateAddMin = 0, critRateAddMax = 0;
    float critDamageBase = 0, critDamageAddMin = 0, critDamageAddMax = 0;
    float dodgeRateAddMin = 0, dodgeRateAddMax = 0, dodgeRateBase = 0;
    int levelLimit = 0;
    int costCrystal = 0;

    FIELDS(EnergyStone_Data, id, name, level, quality, decomposeNum, lifeBase, lifeAddMin, lifeAddMax, atkBase,
           atkAddMin, atkAddMax, moveSpeedBase, moveSpeedAddMin, moveSpeedAddMax, critRateBase, critRateAddMin,
           critRateAddMax, critDamageBase, critDamageAddMin, critDamageAddMax, dodgeRateAddMin, dodgeRateAddMax,
           dodgeRateBase, levelLimit, costCrystal)
};

/// A skill at a level. Damage and healing are pairs "multiple of the attack,fixed amount" with ";" between them.
struct SkillDamdge {
    int id = 0;
    std::string name;
    int level = 0;
    std::string damagePointAmount;
    float SkillCD = 0;
    int levelLimit = 0;
    int relatedProperty = 0;
    std::string classify;
    int isRestore = 0;
    int isDamage = 0;         ///< 1: `damagePointAmount` counts, else `restorePoint`
    std::string restorePoint; ///< healing
    float percentDamageMultiple = 0;
    float constDamageMultiple = 0;

    FIELDS(SkillDamdge, id, name, level, damagePointAmount, SkillCD, levelLimit, relatedProperty, classify, isRestore,
           isDamage, restorePoint, percentDamageMultiple, constDamageMultiple)
};

/// What a skill's next level costs.
struct SkillLevelUp_Data {
    int id = 0;
    std::string name;
    int level = 0;
    int levelLimit = 0;
    int costCoin = 0;
    int costStarDust = 0;
    int costDiamond = 0;

    FIELDS(SkillLevelUp_Data, id, name, level, levelLimit, costCoin, costStarDust, costDiamond)
};

/// What a stage yields: entries "item,name,from,below,chance" with ";" between them.
struct StageProduce_Data {
    int id = 0;
    std::string stageMode;
    int level = 0;         ///< the stage's index + 1
    std::string produces;  ///< at the first clear
    std::string produces2; ///< at later ones

    FIELDS(StageProduce_Data, id, stageMode, level, produces, produces2)
};

struct Rewards_Data {
    int id = 0;
    std::string name;
    int level = 0;
    std::string rewards;

    FIELDS(Rewards_Data, id, name, level, rewards)
};

/// A relic at a level, and by how much it raises the hero's stats (0.1: a tenth more).
struct HallowData {
    int id = 0;
    std::string name;
    int level = 0;
    float lifeAddPercent = 0;
    float atkAddPercent = 0;
    float moveSpeedAddPercent = 0;
    float critRateAddPercent = 0;
    float critDamageAddPercent = 0;
    float dodgeRateAddPercent = 0;
    int levelLimit = 0;
    int costCoin = 0;
    int costDiamond = 0;

    FIELDS(HallowData, id, name, level, lifeAddPercent, atkAddPercent, moveSpeedAddPercent, critRateAddPercent,
           critDamageAddPercent, dodgeRateAddPercent, levelLimit, costCoin, costDiamond)
};

struct StarsUpCostData {
    int id = 0;
    std::string name;
    int level = 0;
    int starsLimit = 0;
    int costCrystal = 0;
    int costPetFragment = 0;
    int costCoin = 0;
    std::string classify;

    FIELDS(StarsUpCostData, id, name, level, starsLimit, costCrystal, costPetFragment, costCoin, classify)
};

/// What a star costs.
struct CostTech_Data {
    int id = 0;
    int star = 0;
    int count = 0;

    FIELDS(CostTech_Data, id, star, count)
};

/// A gift pack: "item,count" with ";" between them.
struct GiftData {
    int id = 0;
    std::string name;
    std::string awards;

    FIELDS(GiftData, id, name, awards)
};
