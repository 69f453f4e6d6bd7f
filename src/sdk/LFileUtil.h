#pragma once
#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "foundation/ReadXML.h"

/// A configuration file that another one stands in for.
struct LReplaceCfgItem {
    std::string oriFileName, replacedFileName;
    bool enable = true;

    FIELDS(LReplaceCfgItem, oriFileName, replacedFileName, enable)
};

/// A file as the maker's service lists it.
struct FileItem {
    std::string fileName, path;
    std::int64_t size = 0;  ///< bytes
    bool isArchive = false; ///< to be unpacked
};

/// Reads the maker's configuration files, "data/NAME". The one in the first scene lists those that a build replaces.
class LFileUtil : public Component {
public:
    std::vector<LReplaceCfgItem> replaceList;

    /// A list: one element for each entry, an attribute for each field. False, with a report, when it can't be read.
    template <class Entry>
    static bool loadConfig(const std::string& fileName, std::vector<Entry>& result) {
        try {
            result = ReadXML::ReadElements<Entry>("data/" + FileFor(fileName));
            return true;
        } catch (const std::exception& failure) {
            Log::fault("{}", failure.what());
            return false;
        }
    }

    FIELDS(LFileUtil, replaceList)

private:
    static std::string FileFor(const std::string& fileName);
};
