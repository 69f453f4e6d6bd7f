#include "engine/animation/Clip.h"

#include "engine/World.h"
#include "engine/content/ContentReader.h"
#include "engine/content/Resources.h"

#include <algorithm>

#include <nlohmann/json.hpp>

Asset<Clip> Clip::load(const std::string& name) {
    return world().resources->shared<Clip>(name, [&]() -> Asset<Clip> {
        const std::string path = "clips/" + name;
        const Json* from = world().resources->json(path);
        if (!from) return nullptr;
        auto made = std::make_shared<Clip>();
        ContentReader reader(path + ".json");
        readValue(*from, *made, reader);
        return made;
    });
}

void readValue(const Json& from, Clip& value, ContentReader& reader) {
    const auto readTrack = [&](const std::string& part, const Json& written) {
        Clip::Track track{part, {}, {}, {}, {}};
        detail::readEntries(written, reader, [&](const std::string& key, const Json& keys) {
            if (key == "move") return readKeys(keys, track.move, reader);
            if (key == "turn") return readKeys(keys, track.turn, reader);
            if (key == "scale") return readKeys(keys, track.scale, reader);
            if (key != "show") return reader.fault("a part can move, turn, scale and show");
            readTimes(keys, reader, [&](double time, const Json& on) {
                detail::readValue(on, track.show.emplace_back(time, true).second, reader);
            });
        });
        value.length = std::max({value.length, track.move.end(), track.turn.end(), track.scale.end(),
                                 track.show.empty() ? 0 : track.show.back().first});
        value.tracks.push_back(std::move(track));
    };
    double length = 0;
    detail::readEntries(from, reader, [&](const std::string& key, const Json& written) {
        if (key == "parts")
            detail::readEntries(written, reader, readTrack);
        else if (key == "length")
            detail::readValue(written, length, reader);
        else
            reader.fault("a clip has a length and parts");
    });
    if (length > 0) value.length = length;
}
