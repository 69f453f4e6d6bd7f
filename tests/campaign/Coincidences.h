#pragma once
#include "Watch.h"
#include "engine/Random.h"

#include <deque>
#include <optional>

/// Lets things meet in a fight that rarely do: a boss's quick-time event and the hero's death, ice and a change of
/// heroes. Whatever meets, nobody may wait for good.
class Coincidences {
public:
    explicit Coincidences(unsigned seed) : chance_(seed) {}

    /// One frame. Tells who has waited too long, and what had met before; empty while all is well.
    std::string step(double frame);

    /// Now and then the hero stands there after it and takes their blows: does each of them still strike?
    bool isStanding() const { return time_ < standsUntil_; }

    std::string past() const; ///< what has met last, a line each

private:
    void letMeet();

    Watch watch_;
    Random chance_;
    double time_ = 0, nextAt_ = 3, standsUntil_ = 0;
    std::optional<int> second_; ///< what comes at `nextAt_` to meet the first; none: a new first one
    std::deque<std::string> past_;
};
