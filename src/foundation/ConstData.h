#pragma once
#include "engine/Layers.h"

/// Constants that heroes, enemies, scene mechanisms and tables share.
struct ConstData {
    static constexpr int DefaultLayer = Layers::number("Default");
    static constexpr int PlayerLayer = Layers::number("player");
    static constexpr int GroundLayer = Layers::number("ground");
    static constexpr int EnemyLayer = Layers::number("Enemy");
    static constexpr int BoardLayer = Layers::number("board");
    static constexpr int PetLayer = Layers::number("Pet");
    static constexpr int TriggerLayer = Layers::number("Triggle");
    static constexpr int VehicleLayer = Layers::number("Vehicle");
    static constexpr int BridgeLayer = Layers::number("Bridge");
    static constexpr int ShieldLayer = Layers::number("Shield");

    static constexpr Layers::Mask DefaultLayerMask = Layers::bit(DefaultLayer);
    static constexpr Layers::Mask PlayerLayerMask = Layers::bit(PlayerLayer);
    static constexpr Layers::Mask GroundLayerMask = Layers::bit(GroundLayer);
    static constexpr Layers::Mask EnemyLayerMask = Layers::bit(EnemyLayer);
    static constexpr Layers::Mask BoardLayerMask = Layers::bit(BoardLayer);
    static constexpr Layers::Mask PetLayerMask = Layers::bit(PetLayer);
    static constexpr Layers::Mask TriggerLayerMask = Layers::bit(TriggerLayer);
    static constexpr Layers::Mask VehicleLayerMask = Layers::bit(VehicleLayer);
    static constexpr Layers::Mask BridgeLayerMask = Layers::bit(BridgeLayer);
    static constexpr Layers::Mask ShieldLayerMask = Layers::bit(ShieldLayer);

    /// The fastest that a hero or a pet rises or falls, in units a second.
    static constexpr float RoleMaxSpeeY = 30;

    static constexpr int EnemyNormalHurtType = 0;
    static constexpr int FatalCatchHurtType = 1;
    static constexpr int SkillCatchHurtType = 2;

    // How an enemy is held: by the fatal skill or by a skill.
    static constexpr int EnemyFatalCatchedType = 0;
    static constexpr int EnemySkillCatchedType = 1;

    // Bags: whose there are, and how much goes into one.
    static constexpr const char* RoleNames[] = {"Suowei", "Mukan"};
    static constexpr int MaxEquitmentCount = 20;

    // Animation states.
    static constexpr const char* EnemyIdle = "Idle";
    static constexpr const char* EnemyFatalCatchControlled = "Controlled0";
    static constexpr const char* EnemySkillCatchControlled = "Controlled1";
    static constexpr const char* EnemyWakeUp = "WakeUp";
    static constexpr const char* EnemyNormalHurt = "NormalHurt";
    static constexpr const char* EnemyFatalCatchedHurt = "FatalCatchHurt";
    static constexpr const char* EnemySkillCatchedHurt = "SkillCatchHurt";
    static constexpr const char* EnemyFlyHurt = "FlyHurt";
    static constexpr const char* EnemyInFlyHurt = "InFlyHurt";
    static constexpr const char* EnemyRotHurt = "RotHurt";
    static constexpr const char* EnemyHeavyHurt = "HeavyHurt";
    static constexpr const char* PlayerFatalCatch = "FatalSkill";
    static constexpr const char* PlayerSkillAnima[] = {"Skill0", "Skill1", "Skill2"};
    static constexpr const char* PlayerSkillPre[] = {"PreSkill0", "PreSkill1", "PreSkill2"};
    static constexpr const char* PlayerIdleAnima = "Idle";
    static constexpr const char* PlayerDeadAnima = "Dead";

    // Tables.
    static constexpr const char* RoleCofigDataPath = "ConfigData/Hero_Data";
    static constexpr const char* EnemyCofigDataPath = "ConfigData/Monster_Data";
    static constexpr const char* PetCofigDataPath = "ConfigData/Pet_Data";
    static constexpr const char* PropertyDamageCofigDataPath = "ConfigData/PropertyDamage_Data";
    static constexpr const char* ItemCofigDataPath = "ConfigData/Item_Data";
    static constexpr const char* EquipCofigDataPath = "ConfigData/Equip_Data";
    static constexpr const char* StoneCofigDataPath = "ConfigData/EnergyStone_Data";
    static constexpr const char* SkillDamageCofigDataPath = "ConfigData/SkillDamage_Data";
    static constexpr const char* SkillLevelUpCofigDataPath = "ConfigData/SkillLevelUp_Data";
    static constexpr const char* StageProduceCofigDataPath = "ConfigData/StageProduce_Data";
    static constexpr const char* RewardsCofigDataPath = "ConfigData/Rewards_Data";
    static constexpr const char* HallowCofigDataPath = "ConfigData/Hallow_Data";
    static constexpr const char* StarsUpCostCofigDataPath = "ConfigData/StarUpCost_Data";
    static constexpr const char* GiftCofigDataPath = "ConfigData/Gift_Data";
};
