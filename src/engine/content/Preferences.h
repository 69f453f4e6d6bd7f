#pragma once
#include <filesystem>
#include <map>
#include <set>
#include <stdexcept>
#include <string>
#include <variant>

struct sqlite3;

/// Stored values by key, read from memory. What a frame changed is written in one transaction at its end, so that
/// after a crash the store holds a whole frame's changes or none. A failed write is reported and tried again each
/// frame. A damaged store is set aside, never written over, and what could still be read of it goes on.
class Preferences {
public:
    /// Another game holds the store.
    struct InUse : std::runtime_error {
        using std::runtime_error::runtime_error;
    };

    /// Holds the store until the end, alone; an empty path keeps everything in memory. Throws when the store is sound
    /// but can't be had now: to go on without it would be to lose it.
    explicit Preferences(const std::filesystem::path& file);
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

    const std::filesystem::path& file() const { return file_; }

    /// Whether the last write failed: for the time being nothing is saved.
    bool isFailing() const { return !reported_.empty(); }

    /// Whether the store was damaged when the game began, so that some of the progress is lost.
    bool wasDamaged() const { return wasDamaged_; }

    /// Writes what has changed; does nothing when nothing has.
    void write();

private:
    using Value = std::variant<int, float, std::string>;

    template <class T>
    T get(const std::string& key, const T& otherwise) const;
    template <class T>
    void put(const std::string& key, const T& value);
    void open(int patience, const char* manner);
    void close();
    void load();
    void readRows(const char* order);
    void store();
    void setAside();
    void report(const std::string& cause);

    std::filesystem::path file_;
    sqlite3* store_ = nullptr;
    bool unreadable_ = false; ///< the file still has to be set aside
    bool wasDamaged_ = false;
    std::map<std::string, Value> values_;
    std::set<std::string> changed_;  ///< what the next write brings over, removed keys too
    std::set<std::string> reported_; ///< causes told since the last write that worked
};
