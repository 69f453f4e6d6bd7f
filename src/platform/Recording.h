#pragma once
#include "engine/Maths.h"

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

/// Touches and keys from a file, played as if a player made them. `Options::Help` describes the file.
class Recording {
public:
    Recording() = default;
    /// Throws when there is no such file or a line makes no sense.
    explicit Recording(const std::filesystem::path& file);

    /// Does everything that is due by a time from the start.
    void play(double until);

private:
    struct Event {
        double at;
        std::function<void()> run;
    };
    void read(const std::string& line);

    std::vector<Event> events_; ///< the latest first
};
