#pragma once
#include <string>

/// Stored values as texts, by key: item counts, daily counters, consent and login keys. What a frame has saved is
/// written together at its end.
class LPlayerUtils {
public:
    /// The value of a key; the given one when it is absent, 0 when it is no number.
    static int GetInt(const std::string& key, int defaultValue);
    static float GetFloat(const std::string& key, float defaultValue);
    static std::string GetString(const std::string& key, const std::string& defaultValue);

    static void Save(const std::string& key, const std::string& value);
    static void Save(const std::string& key, int value);
    static void Save(const std::string& key, float value);

    static void Save(); ///< writes now, for what must hold whatever happens next

    static bool HasKey(const std::string& key);
};
