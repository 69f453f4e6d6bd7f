/*
 * Builds paths by joining a root, a folder for the kind, the name and an ending. Files that came
 * with the game lie under the resource root, written ones beside the preferences file, and
 * temporary ones below those. It only joins text: no folder is created and no file looked for.
 */
#include "sdk/LPathConfig.h"

#include "engine/World.h"
#include "engine/content/Preferences.h"
#include "engine/content/Resources.h"

namespace {

struct Place {
    const char* folder;
    const char* ending;
};
Place PlaceOf(ConfigType type) {
    switch (type) {
    case ConfigType::XML: return {"/XML/", ".xml"};
    case ConfigType::PREFAB: return {"/PREFAB/", ".zelbin"};
    // Adds no ending, so the caller's name must bring its own.
    case ConfigType::TEXT: return {"/TEXT/", ""};
    case ConfigType::IMAGE: return {"/IMG/", ".png"};
    default: return {"/", ""};
    }
}

} // namespace

std::string LPathConfig::PATH_DIR_LOCAL() { return world().resources->root().string(); }

std::string LPathConfig::PATH_DIR_EXTERN() {
    const std::filesystem::path store = world().preferences->file();
    // Without the ".", an empty root before "/XML/" would point to the root of the file system.
    return store.has_parent_path() ? store.parent_path().string() : ".";
}

std::string LPathConfig::getDirPath(ConfigType type) { return PATH_DIR_EXTERN() + PlaceOf(type).folder; }

std::string LPathConfig::getTmpDirPath(ConfigType type) { return PATH_DIR_TEMP() + PlaceOf(type).folder; }

std::string LPathConfig::getFilePath(ConfigType type, const std::string& fileName, bool external) {
    // With an external root of "/d", the XML file "shop" becomes "/d/XML/shop.xml".
    return (external ? PATH_DIR_EXTERN() : PATH_DIR_LOCAL()) + PlaceOf(type).folder + fileName + PlaceOf(type).ending;
}

std::string LPathConfig::getTmpFilePath(ConfigType type, const std::string& fileName) {
    return getTmpDirPath(type) + fileName + PlaceOf(type).ending;
}
