#include "engine/content/Resources.h"

#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "engine/content/ContentReader.h"

#include <fstream>
#include <sstream>

#include <nlohmann/json.hpp>

namespace {

std::optional<std::string> readFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) return {};
    std::ostringstream text;
    text << file.rdbuf();
    return text.str();
}

} // namespace

std::optional<std::string> Resources::text(const std::string& path) const {
    for (const char* ending : {".txt", ".xml"})
        if (auto text = readFile(root_ / (path + ending))) return text;
    return {};
}

const Json* Resources::json(const std::string& path) {
    const auto [entry, isNew] = json_.try_emplace(path);
    if (!isNew) return entry->second.get();
    const std::string file = path + ".json";
    const auto text = readFile(root_ / file);
    if (!text) return nullptr;
    try {
        Json parsed = Json::parse(*text);
        if (parsed.is_object() && parsed.contains("like")) {
            const std::string base = parsed["like"].get<std::string>();
            const Json* found = json(base);
            if (!found) Log::fault("{}: like: there is no \"{}\"", file, base);
            Json whole = found ? *found : Json::object();
            parsed.erase("like");
            layOver(whole, parsed);
            parsed = std::move(whole);
        }
        json_[path] = std::make_shared<const Json>(std::move(parsed));
    } catch (const Json::exception& broken) {
        Log::fault("{}: {}", file, broken.what());
    }
    return json_[path].get();
}

Ref<SceneObject> Resources::object(const std::string& path) {
    const auto found = objects_.find(path);
    if (found != objects_.end()) return found->second;
    const Json* from = json(path);
    if (!from) return {};
    ContentReader reader(path + ".json");
    SceneObject& made = reader.build(path.substr(path.rfind('/') + 1), *from);
    objects_[path] = made;
    reader.finish({&made});
    return made;
}

std::vector<SceneObject*> Resources::buildScene(const std::string& name) {
    const std::string path = "scenes/" + name;
    const Json* from = json(path);
    std::vector<SceneObject*> made;
    if (!from || !from->is_object()) return made;
    ContentReader reader(path + ".json");
    for (const auto& [key, object] : from->items()) reader.at(key, [&] { made.push_back(&reader.build(key, object)); });
    reader.finish(made);
    return made;
}
