#pragma once
#include "engine/Component.h"
#include "engine/Log.h"
#include "foundation/SharedRecords.h"
#include "foundation/TableRecords.h"

#include <algorithm>
#include <stdexcept>
#include <string_view>
#include <unordered_map>
#include <vector>

/// Rows by number. A missing one is reported by the table's name and the numbers that led there.
template <class Row>
class Rows : public std::unordered_map<int, Row> {
public:
    std::string name;          ///< "ConfigData/RoleConfig, id 3"
    const char* number = "id"; ///< what the numbers are

    const Row& at(int key) const {
        const auto found = this->find(key);
        if (found == this->end()) missing(key);
        return found->second;
    }
    /// The row of a level; past the table's end its last one, and a line in the log.
    const Row& atMost(int level) const {
        if (const auto found = this->find(level); found != this->end()) return found->second;
        const auto last =
            std::ranges::max_element(*this, [](const auto& a, const auto& b) { return a.first < b.first; });
        if (last == this->end() || last->first > level) missing(level);
        Log::warning("{}: {} {} lies past the last one, {}", name, number, level, last->first);
        return last->second;
    }

private:
    [[noreturn]] void missing(int key) const {
        throw std::out_of_range(fmt::format("{}: there is no {} {}", name, number, key));
    }
};

/// The static tables, loaded as a whole when the game starts and never changed. Readers take a row with `.at()`: every
/// id and level that progress can reach must be there, and a missing one is reported.
///
///     const Hero_Data& hero = ConfigData::Instance().roleConfigData.at(heroId).at(level);
class ConfigData : public Component {
public:
    static const ConfigData& Instance();

    template <class Row>
    using ById = Rows<Row>;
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
    ByLevel<CostTech_Data> upStarConfigData; ///< by id, then star; empty, as what has stars brings their costs along
    ByLevel<StageProduce_Data> levelProduceConfigData;
    ByLevel<Rewards_Data> rewardsConfigData;
    ByLevel<HallowData> hallowConfigData;
    ByLevel<StarsUpCostData> starsUpConfigData;
    ById<GiftData> giftConfigData;

    /// Reads a drop list, as `StageProduce_Data` has them: "item,name,from,below,chance;…".
    static std::vector<ItemList> GetItemList(std::string_view s);

    /// Makes the table of what stars cost.
    static ByLevel<CostTech_Data> GetStarCostUpDicConf(std::vector<CostTech_Data> list);

    /// Reads a text with commas, its first line being the header: cells by the name of their column, the rows by their
    /// first cell. Blanks don't count.
    using Texts = std::unordered_map<std::string, std::string>;
    static std::unordered_map<std::string, Texts> ReadTxt(const std::string& path);

    void onCreate() override;
};
