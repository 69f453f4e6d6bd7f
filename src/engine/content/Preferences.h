#pragma once
#include <filesystem>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <variant>

struct sqlite3;

/// Stored values by key, read from memory. What a frame changed is written in one transaction at its end, so that
/// after a crash the store holds a whole frame's changes or none. A failed write is reported and tried again.
class Preferences {
public:
    explicit Preferences(const std::filesystem::path& file); ///< an empty path keeps everything in memory
    ~Preferences();

    /// The value of a key; the given one when it is absent or of another type.
    int getInt(const std::string& key, int otherwise = 0) const;
    float getFloat(const std::string& key, float otherwise = 0) const;
    std::string getText(const std::string& key, const std::string& otherwise = {}) const;

    void set(const std::string& key, int value);
    void set(const std::string& key, float value);
    void set(const std::string& key, const std::string& value);
    void set(const std::string& key, bool) = delete; ///< flags are stored as 1 and 0

    bool has(const std::string& key) const;
    void remove(const std::string& key);
    void removeAll();

    /// Writes what has changed; does nothing when nothing has.
    void write();
};
