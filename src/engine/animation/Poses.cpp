#include "engine/animation/Poses.h"

#include "engine/content/ContentReader.h"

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

    Json parts = Json::object();
    const auto channel = [](const Json& pose, const std::string& part, const std::string& kind) -> Json {
        if (!pose.contains(part)) return nullptr;
        const Json& one = pose[part];
        if (one.is_object()) return one.contains(kind) ? one[kind] : Json();
        if (kind != "turn") return nullptr;
        return one.is_number() ? Json{one, 0, 0} : one;
    };
    for (const auto& [when, pose] : byTime)
        for (const auto& [part, written] : pose.items())
            for (const char* kind : {"move", "turn", "scale"}) {
                if (channel(pose, part, kind).is_null() || (parts.contains(part) && parts[part].contains(kind)))
                    continue;
                const int rest = kind == std::string_view("scale");
                Json& keys = parts[part][kind];
                for (const auto& [time, one] : byTime) {
                    const Json value = channel(one, part, kind);
                    keys[fmt::format("{}", time)] = value.is_null() ? Json{rest, rest, rest} : value;
                }
            }

    Json made = clip;
    made.erase("poses");
    if (clip.contains("parts"))
        for (const auto& [part, tracks] : clip["parts"].items()) parts[part].update(tracks);
    made["parts"] = std::move(parts);
    return made;
}
