#pragma once
#include "engine/Random.h"
#include "engine/SceneObject.h"

#include <deque>
#include <optional>

class Enemy;

/// Lets things meet in a fight that rarely do: a boss's quick-time event and the hero's death, ice and a change of
/// heroes. Whatever meets, nobody may wait for good: within some seconds everybody acts again, the hero can be seen and
/// hit, time runs, and the view follows.
class Coincidences {
public:
    explicit Coincidences(unsigned seed) : chance_(seed) {}

    /// One frame. Tells who has waited too long, and what had met before; empty while all is well.
    std::string step(double frame);

    /// Now and then the hero stands there after it and takes their blows: does each of them still strike?
    bool isStanding() const { return time_ < standsUntil_; }

    std::string past() const; ///< what has met last, a line each

private:
    struct Watched {
        Living<Enemy> enemy;
        std::string_view clip;
        std::string course; ///< each clip and when it began
        Vec3 place{0};
        // Seconds for which it
        double still = 0;  ///< has been doing the same at the same place,
        double absent = 0; ///< has been on its way into the fight,
        double idle = 0;   ///< hasn't struck a hero who stands there
    };

    void letMeet();
    std::string worry(double seconds);    ///< about hero, time, view and display
    std::string whoWaits(double seconds); ///< among the enemies

    Random chance_;
    double time_ = 0, nextAt_ = 3, standsUntil_ = 0;
    double break_ = 0;          ///< seconds since anybody fought
    std::optional<int> second_; ///< what comes at `nextAt_` to meet the first; none: a new first one
    std::deque<std::string> past_;
    std::vector<double> worries_; ///< seconds since each of the questions was last answered well
    std::vector<Watched> watched_;
};
