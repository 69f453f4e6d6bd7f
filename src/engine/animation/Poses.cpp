#include "engine/animation/Poses.h"

#include "engine/content/ContentReader.h"

#include <algorithm>
#include <array>
#include <deque>
#include <map>
#include <sstream>

#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace {

/// The same pose in a mirror.
Json mirrored(const Json& pose) {
    const auto flip = [](Json& numbers, std::initializer_list<int> axes) {
        for (const int axis : axes)
            if (numbers.is_array() && numbers.size() == 3 && numbers[axis].is_number())
                numbers[axis] = -numbers[axis].get<double>();
    };
    Json made = Json::object();
    for (const auto& [part, written] : pose.items()) {
        std::string name = part;
        if (const std::size_t left = part.find("Left"); left != std::string::npos)
            name.replace(left, 4, "Right");
        else if (const std::size_t right = part.find("Right"); right != std::string::npos)
            name.replace(right, 5, "Left");
        Json& one = made[name] = written;
        if (one.is_array()) flip(one, {1, 2});
        if (one.contains("turn")) flip(one["turn"], {1, 2});
        if (one.contains("move")) flip(one["move"], {0});
    }
    return made;
}

Json readPose(const Json& from, const Json& poses, ContentReader& reader, int depth = 0) {
    if (from.is_object()) return from;
    Json made = Json::object();
    if (from.is_array()) {
        for (const Json& one : from) made.update(readPose(one, poses, reader, depth + 1));
        return made;
    }
    std::string name;
    detail::readValue(from, name, reader);
    const bool isMirrored = name.starts_with('~');
    if (isMirrored) name.erase(0, 1);
    if (depth > 9) return reader.fault("\"" + name + "\" would be like itself"), made;
    if (!poses.contains(name)) return reader.fault("there is no pose \"" + name + "\""), made;
    made = readPose(poses[name], poses, reader, depth + 1);
    return isMirrored ? mirrored(made) : made;
}

} // namespace

Json withoutPoses(const Json& clip, const Json& poses, ContentReader& reader) {
    if (!clip.is_object() || !clip.contains("poses")) return clip;
    std::map<double, Json> byTime;
    reader.at("poses", [&] {
        detail::readEntries(clip["poses"], reader, [&](const std::string& times, const Json& written) {
            std::istringstream words(times);
            for (double time = 0; words >> time;) byTime[time] = readPose(written, poses, reader);
            if (!words.eof()) reader.fault("times are wanted");
        });
    });

    // What the poses say of each part, each in the order of the times; null where one leaves it out.
    constexpr const char* Kinds[] = {"move", "turn", "scale"};
    using Channels = std::array<std::vector<const Json*>, std::size(Kinds)>;
    std::vector<std::pair<std::string, Channels>> channels;
    std::deque<Json> aboutX;
    std::size_t moment = 0;
    for (const auto& [time, pose] : byTime) {
        for (const auto& [part, written] : pose.items()) {
            auto found =
                std::find_if(channels.begin(), channels.end(), [&](const auto& one) { return one.first == part; });
            if (found == channels.end()) found = channels.insert(found, {part, {}});
            for (std::size_t kind = 0; kind < std::size(Kinds); ++kind) {
                const Json* value = nullptr;
                if (written.is_object())
                    value = written.contains(Kinds[kind]) ? &written[Kinds[kind]] : nullptr;
                else if (Kinds[kind] == std::string_view("turn"))
                    value = written.is_number() ? &aboutX.emplace_back(Json{written, 0, 0}) : &written;
                if (!value || value->is_null()) continue;
                found->second[kind].resize(byTime.size());
                found->second[kind][moment] = value;
            }
        }
        ++moment;
    }

    std::vector<std::string> times;
    for (const auto& [time, pose] : byTime) times.push_back(fmt::format("{}", time));
    Json parts = Json::object();
    for (const auto& [part, kinds] : channels)
        for (std::size_t kind = 0; kind < std::size(Kinds); ++kind) {
            if (kinds[kind].empty()) continue;
            const int rest = Kinds[kind] == std::string_view("scale");
            Json& keys = parts[part][Kinds[kind]] = Json::object();
            for (std::size_t i = 0; i < times.size(); ++i) {
                const Json* value = kinds[kind][i];
                keys[times[i]] = value ? *value : Json{rest, rest, rest};
            }
        }

    Json made = Json::object();
    for (const auto& [key, value] : clip.items())
        if (key == "parts")
            for (const auto& [part, tracks] : value.items()) parts[part].update(tracks);
        else if (key != "poses")
            made[key] = value;
    made["parts"] = std::move(parts);
    return made;
}
