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
    static constexpr Layers::Mask VehicleLayerMask = Layers::bit(VehicleLayer);
    static constexpr Layers::Mask BridgeLayerMask = Layers::bit(BridgeLayer);
    static constexpr Layers::Mask ShieldLayerMask = Layers::bit(ShieldLayer);

    /// The fastest that a hero or a pet rises or falls, in units a second.
    static constexpr float RoleMaxSpeeY = 30;
    /// Who falls below it has left the world.
    static constexpr float LowestGround = -40;

    /// How the fatal skill holds an enemy.
    static constexpr int EnemyFatalCatchedType = 0;

    // Bags: whose there are, and how much goes into one.
    static constexpr const char* RoleNames[] = {"Suowei", "Mukan"};
    static constexpr int MaxEquitmentCount = 20;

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
