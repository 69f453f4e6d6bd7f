#pragma once
#include "engine/Log.h"
#include "foundation/ReadXML.h"

/// Reads the maker's configuration files, "data/NAME".
class LFileUtil {
public:
    /// A list: one element for each entry, an attribute for each field. False, with a report, when it can't be read.
    template <class Entry>
    static bool loadConfig(const std::string& fileName, std::vector<Entry>& result) {
        try {
            result = ReadXML::ReadElements<Entry>("data/" + fileName);
            return true;
        } catch (const std::exception& failure) {
            Log::fault("{}", failure.what());
            return false;
        }
    }
};
