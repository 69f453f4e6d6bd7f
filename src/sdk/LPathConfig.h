#pragma once
#include <string>

/// Kinds of the maker's files.
enum class ConfigType : int { NONE = 0, XML = 1, PREFAB = 2, TEXT = 3, IMAGE = 4 };

/// Where the maker's files lie: those that came with the game, and those written on the device.
class LPathConfig {
public:
    static std::string PATH_DIR_LOCAL();
    static std::string PATH_DIR_EXTERN();
    static std::string PATH_DIR_TEMP() { return PATH_DIR_EXTERN() + "/temp/"; }

    static std::string getDirPath(ConfigType type);
    static std::string getTmpDirPath(ConfigType type);
    static std::string getFilePath(ConfigType type, const std::string& fileName, bool external);
    static std::string getTmpFilePath(ConfigType type, const std::string& fileName);
};
