#pragma once
#include "engine/SceneObject.h"

#include <string>
#include <vector>

class Enemy;

/// Sees to it that a fight goes on, whatever happens in it: within some seconds everybody acts again, the hero can be
/// seen and hit, time runs, the view follows, and somebody or something tells him where to go.
class Watch {
public:
    /// Else a hero makes his entrance, or lies dead.
    static bool isFighting();

    /// One frame. Tells who has waited too long; empty while all is well. From a hero who stands there and takes their
    /// blows, enemies may not keep away.
    std::string step(double frame, bool isStanding = false);

private:
    struct Watched {
        Living<Enemy> enemy;
        std::string_view clip;
        std::string course; ///< each clip and when it began
        Vec3 place{0};
        double still = 0;  ///< seconds for which it has done the same at the same place
        double absent = 0; ///< seconds for which it has been on its way into the fight
        double idle = 0;   ///< seconds since it last struck a hero who stands there
    };

    std::string worry(double seconds);                     ///< about hero, time, view and display
    std::string whoWaits(double seconds, bool isStanding); ///< among the enemies

    double time_ = 0;             ///< of the fight
    double break_ = 0;            ///< seconds since anybody fought
    std::vector<double> worries_; ///< seconds since each of the questions was last answered well
    float heldAt_ = 0;            ///< where the hero last got on
    double held_ = 0;             ///< seconds for which he has tried to get on since
    std::vector<Watched> watched_;
};
