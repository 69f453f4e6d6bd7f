#include "foundation/ConfigData.h"

#include "engine/World.h"
#include "engine/content/Resources.h"
#include "foundation/ConstData.h"
#include "foundation/ReadXML.h"
#include "foundation/Singleton.h"
#include "foundation/Texts.h"

#include <stdexcept>

#include <fmt/core.h>

namespace {

/// The rows below a number, which may be the first of them.
template <class Inner>
Inner& below(ConfigData::ById<Inner>& table, int key, const char* number) {
    const auto [found, isNew] = table.try_emplace(key);
    if (isNew) {
        found->second.name = fmt::format("{}, {} {}", table.name, table.number, key);
        found->second.number = number;
    }
    return found->second;
}

/// Rows by id, then by another number. Of two with equal numbers the first counts.
template <class Row>
ConfigData::ByLevel<Row> grouped(std::vector<Row> rows, const char* path, int Row::*number, const char* itsName) {
    ConfigData::ByLevel<Row> table{{}, path};
    for (Row& row : rows) below(table, row.id, itsName).try_emplace(row.*number, std::move(row));
    return table;
}

// A table is replaced only when it is complete.
template <class Row>
void load(ConfigData::ByLevel<Row>& table, const char* path) {
    table = grouped(ReadXML::ReadElements<Row>(path), path, &Row::level, "level");
}

void load(ConfigData::ById<ConfigData::ByLevel<Equip_Data>>& table, const char* path) {
    ConfigData::ById<ConfigData::ByLevel<Equip_Data>> loaded{{}, path};
    for (Equip_Data& row : ReadXML::ReadElements<Equip_Data>(path))
        below(below(loaded, row.id, "stars"), row.stars, "level").try_emplace(row.level, std::move(row));
    table = std::move(loaded);
}

template <class Row>
void loadUnique(ConfigData::ById<Row>& table, const char* path) {
    ConfigData::ById<Row> loaded{{}, path};
    for (Row& row : ReadXML::ReadElements<Row>(path))
        if (!loaded.try_emplace(row.id, row).second)
            throw std::runtime_error(fmt::format("{}: there are two rows with the id {}", path, row.id));
    table = std::move(loaded);
}

} // namespace

const ConfigData& ConfigData::Instance() {
    static Ref<ConfigData> instance;
    return findOrCreate(instance, "ConfigData");
}

std::vector<ItemList> ConfigData::GetItemList(std::string_view s) {
    std::vector<ItemList> list;
    for (const std::string_view entry : split(s, ';')) {
        ItemList& item = list.emplace_back();
        const auto cells = split(entry, ',');
        if (cells.size() != 5) continue;
        item = {readInt(cells[0]).value_or(0), std::string(cells[1]), readInt(cells[2]).value_or(0),
                readInt(cells[3]).value_or(0), readFloat(cells[4]).value_or(0)};
    }
    return list;
}

ConfigData::ByLevel<CostTech_Data> ConfigData::GetStarCostUpDicConf(std::vector<CostTech_Data> list) {
    return grouped(std::move(list), "star costs", &CostTech_Data::star, "star");
}

std::unordered_map<std::string, ConfigData::Texts> ConfigData::ReadTxt(const std::string& path) {
    std::string text = world().resources->text(path).value_or("");
    std::erase_if(text, [](char one) { return one == '\r' || one == ' ' || one == '\t'; });
    const auto lines = split(text, '\n');
    const auto header = split(lines.front(), ',');
    std::unordered_map<std::string, Texts> rows;
    for (std::size_t line = 1; line < lines.size(); ++line) {
        const auto cells = split(lines[line], ',');
        if (cells.front().empty()) continue;
        Texts& row = rows[std::string(cells.front())];
        for (std::size_t i = 1; i < std::min(cells.size(), header.size()); ++i) row.emplace(header[i], cells[i]);
    }
    return rows;
}

void ConfigData::onCreate() {
    object().keepAcrossScenes();
    load(roleConfigData, ConstData::RoleCofigDataPath);
    load(enemyConfigdata, ConstData::EnemyCofigDataPath);
    load(petConfigData, ConstData::PetCofigDataPath);
    load(propertyDamageConfigData, ConstData::PropertyDamageCofigDataPath);
    loadUnique(itemConfigData, ConstData::ItemCofigDataPath);
    load(equipConfigData, ConstData::EquipCofigDataPath);
    load(stoneConfigData, ConstData::StoneCofigDataPath);
    load(skillDamageConfigData, ConstData::SkillDamageCofigDataPath);
    load(skillUpConfigData, ConstData::SkillLevelUpCofigDataPath);
    load(levelProduceConfigData, ConstData::StageProduceCofigDataPath);
    load(rewardsConfigData, ConstData::RewardsCofigDataPath);
    load(hallowConfigData, ConstData::HallowCofigDataPath);
    load(starsUpConfigData, ConstData::StarsUpCostCofigDataPath);
    loadUnique(giftConfigData, ConstData::GiftCofigDataPath);
}
