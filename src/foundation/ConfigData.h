#pragma once
#include "engine/Component.h"
#include "foundation/SharedRecords.h"
#include "foundation/TableRecords.h"

#include <string_view>
#include <unordered_map>
#include <vector>

/// The static tables, loaded as a whole when the game starts and never changed. Readers take a row with `.at()`: every
/// id and level that progress can reach must be there, and a missing one is reported.
///
///     const Hero_Data& hero = ConfigData::Instance().roleConfigData.at(heroId).at(level);
class ConfigData : public Component {
public:
    static const ConfigData& Instance();

    template <class Row>
    using ById = std::unordered_map<int, Row>;
    template <class Row>
    using ByLevel = ById<ById<Row>>; ///< by id, then level

    ByLevel<Hero_Data> roleConfigData;
    ByLevel<Monster_Data> enemyConfigdata; ///< the id is the `EnemyType`
    ByLevel<Pet_Data> petConfigData;
    ByLevel<PropertyDamage_Data> propertyDamageConfigData;
    ById<Item_Data> itemConfigData;
    ById<ByLevel<Equip_Data>> equipConfigData; ///< by id, then stars, then level
    ByLevel<EnergyStone_Data> stoneConfigData;
    ByLevel<SkillDamdge> skillDamageConfigData;
    ByLevel<SkillLevelUp_Data> skillUpConfigData;
    ByLevel<StageProduce_Data> levelProduceConfigData;
    ByLevel<Rewards_Data> rewardsConfigData;
    ByLevel<HallowData> hallowConfigData;
    ByLevel<StarsUpCostData> starsUpConfigData;
    ById<GiftData> giftConfigData;

    /// Reads a drop list, as `StageProduce_Data` has them: "item,name,from,below,chance;…".
    static std::vector<ItemList> GetItemList(std::string_view s);

    void onCreate() override;
};
