#include "engine/content/Resources.h"

#include "engine/SceneObject.h"
#include "engine/content/ContentReader.h"

#include <algorithm>
#include <fstream>
#include <map>

#include <fmt/format.h>

#include <nlohmann/json.hpp>

namespace {

std::optional<std::string> readFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file) return {};
    std::string text(static_cast<std::size_t>(file.tellg()), 0);
    file.seekg(0).read(text.data(), static_cast<std::streamsize>(text.size()));
    return text;
}

/// Null, with a report, when the text is no JSON. A key that stands twice in one pair of braces is reported too.
std::shared_ptr<Json> parse(const std::string& text, ContentReader& reader) {
    std::vector<std::vector<std::string>> seen; // the keys of all braces that are open
    const auto watch = [&](int, Json::parse_event_t event, Json& key) {
        if (event == Json::parse_event_t::object_start) {
            seen.emplace_back();
        } else if (event == Json::parse_event_t::object_end) {
            seen.pop_back();
        } else if (event == Json::parse_event_t::key) {
            const auto& name = key.get_ref<const std::string&>();
            const bool isTwice = std::ranges::find(seen.back(), name) != seen.back().end();
            seen.back().push_back(name);
            if (!isTwice) return true;
            std::vector<std::string_view> place;
            for (const auto& keys : seen) place.push_back(keys.back());
            reader.fault(fmt::format("{}: this is written twice", fmt::join(place, "/")));
        }
        return true;
    };
    try {
        return std::make_shared<Json>(Json::parse(text, watch, true, true));
    } catch (const Json::exception& broken) {
        // "[json.exception.parse_error.101] parse error at line 3, column 5: syntax error while parsing object - …"
        const std::string_view what = broken.what();
        const std::size_t line = what.find("line ");
        reader.fault(std::string(what.substr(line == std::string_view::npos ? what.find("] ") + 2 : line)));
        return nullptr;
    }
}

/// Takes out what only told `layOver` to begin anew.
void dropMarks(Json& part) {
    if (part.is_object()) part.erase("like");
    for (Json& one : part)
        if (one.is_structured()) dropMarks(one);
}

} // namespace

Resources::Resources(std::filesystem::path root) : root_(std::move(root)), read_(readOf(root_)) {}

Resources::Read& Resources::readOf(const std::filesystem::path& root) {
    static std::map<std::filesystem::path, Read> all;
    return all[std::filesystem::absolute(root)];
}

std::optional<std::string> Resources::text(const std::string& path) const {
    for (const char* ending : {".txt", ".xml"})
        if (auto text = readFile(root_ / (path + ending))) return text;
    return {};
}

const Json* Resources::json(const std::string& path) {
    if (const auto found = read_.json.find(path); found != read_.json.end()) return found->second.get();
    std::shared_ptr<Json> parsed;
    if (const auto text = readFile(root_ / (path + ".json"))) {
        ContentReader reader(path + ".json");
        if ((parsed = parse(*text, reader))) {
            reading_.push_back(path);
            takeBases(*parsed, reader);
            dropMarks(*parsed);
            reading_.pop_back();
        }
    }
    return (read_.json[path] = parsed).get();
}

void Resources::takeBases(Json& part, ContentReader& reader) {
    if (!part.is_structured()) return;
    for (auto& [key, value] : part.items())
        if (value.is_structured()) reader.at(key, [&, &value = value] { takeBases(value, reader); });
    if (!part.is_object() || !part.contains("like") || part["like"].is_null()) return;
    reader.at("like", [&] {
        const Json names = std::move(part["like"]);
        part.erase("like");
        Json whole = Json::object();
        for (const Json& one : names.is_array() ? names : Json::array({names})) {
            std::string name;
            detail::readValue(one, name, reader);
            if (const Json* found = name.empty() ? nullptr : base(name, reader)) layOver(whole, *found);
        }
        layOver(whole, std::move(part));
        part = std::move(whole);
    });
}

const Json* Resources::base(const std::string& name, ContentReader& reader) {
    if (std::find(reading_.begin(), reading_.end(), name) != reading_.end())
        return reader.fault("\"" + name + "\" would be like itself"), nullptr;
    const Json* found = json(name);
    if (!found) reader.fault("there is no \"" + name + "\" to be like");
    return found;
}

Ref<SceneObject> Resources::object(const std::string& path) {
    if (const auto found = objects_.find(path); found != objects_.end()) return found->second;
    const Json* from = json(path);
    if (!from) return {};
    ContentReader reader(path + ".json", root_);
    SceneObject& made = reader.build(path.substr(path.rfind('/') + 1), *from);
    objects_[path] = made;
    reader.finish({&made});
    return made;
}

std::optional<std::vector<SceneObject*>> Resources::buildScene(const std::string& name) {
    const std::string path = "scenes/" + name;
    const Json* from = json(path);
    if (!from) return {};
    std::vector<SceneObject*> made;
    ContentReader reader(path + ".json", root_);
    for (const auto& [key, object] : from->items())
        reader.at(key, [&] {
            for (SceneObject* one : reader.buildAll(key, object)) made.push_back(one);
        });
    reader.finish(made);
    return made;
}
