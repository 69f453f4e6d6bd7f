#include "enemies/EnemyClass.h"

#include "engine/World.h"
#include "engine/content/ContentReader.h"
#include "engine/content/Resources.h"

#include <sstream>

#include <nlohmann/json.hpp>

/// The words of one piece. A troop without words of its own comes like every foe.
static Json PieceWords(const std::string& name, ContentReader& reader) {
    Resources& resources = *world().resources;
    if (const Json* own = resources.json("pieces/" + name)) return *own;
    const std::string troop = "Prefab/Troops/" + name;
    if (!resources.json(troop)) {
        reader.fault("there is neither \"" + troop + "\" nor \"pieces/" + name + "\"");
        return Json::object();
    }
    Json words = PieceWords("Foe", reader);
    words["Obj"] = "@" + troop;
    return words;
}

void detail::Codec<EnemyLine>::read(const Json& from, EnemyLine& value, ContentReader& reader) {
    if (!from.is_string()) return Codec<std::vector<EnemyClass>>::read(from, value, reader);
    std::vector<Json> enemies;
    std::istringstream line(from.get<std::string>());
    for (std::string enemy; line >> enemy;) {
        Json made = Json::object();
        std::istringstream pieces(enemy);
        for (std::string piece; std::getline(pieces, piece, '+');) layOver(made, PieceWords(piece, reader));
        if (made.contains("Obj")) enemies.push_back(std::move(made)); // the wave goes on without who isn't known
    }
    value = EnemyLine(enemies.size()); // at its full length, since references are filled in later
    for (std::size_t i = 0; i < enemies.size(); ++i) reader.read(enemies[i], value[i]);
}
