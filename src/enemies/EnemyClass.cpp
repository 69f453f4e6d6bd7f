#include "enemies/EnemyClass.h"

#include "engine/World.h"
#include "engine/content/ContentReader.h"
#include "engine/content/Resources.h"

#include <iterator>
#include <sstream>

#include <nlohmann/json.hpp>

void detail::Codec<EnemyLine>::read(const Json& from, EnemyLine& value, ContentReader& reader) {
    if (!from.is_string()) return Codec<std::vector<EnemyClass>>::read(from, value, reader);
    std::istringstream line(from.get<std::string>());
    const std::vector<std::string> enemies(std::istream_iterator<std::string>(line), {});
    value = EnemyLine(enemies.size()); // at its full length, since references are filled in later
    for (std::size_t i = 0; i < enemies.size(); ++i) {
        Json made = Json::object();
        std::istringstream pieces(enemies[i]);
        for (std::string piece; std::getline(pieces, piece, '+');)
            if (const Json* found = world().resources->json("pieces/" + piece))
                layOver(made, *found);
            else
                reader.fault("there is no \"pieces/" + piece + "\"");
        Codec<EnemyClass>::read(made, value[i], reader);
    }
}
