#pragma once
#include "engine/SceneObject.h"

#include <map>
#include <optional>
#include <string>

class Graphic;

/// The images and texts of a page, from frame to frame. Each of them shows long enough to be seen, says from the start
/// what it means, and stays in its place when others join it.
class Signs {
public:
    struct Oddity {
        std::string what, where;
    };

    /// After each frame of so many seconds: what can't be right. One fault shows in many signs: it names the first.
    std::optional<Oddity> look(const SceneObject& page, double frame);
    void getUsed(); ///< what shows now has been there for long
    /// The player has tapped: what stood there may go elsewhere at once.
    void tapped() { tappedAt_ = time_; }

private:
    /// Something of a sign that changes now and then.
    template <class T>
    struct Trait {
        T value{}, last{};
        double since = 0, lastSince = 0;
        bool isNew = false;

        /// Whether it has changed, and then stayed so.
        bool settles(const T& now, double time);
    };
    struct Sign {
        Living<SceneObject> object;
        std::string path;
        double since = 0; ///< when it came or went
        bool isShown = false, isSeen = false;
        float strength = 0; ///< when it was last seen
        Trait<std::string> content;
        Trait<Vec3> place;
    };

    std::map<const Graphic*, Sign> signs_;
    double time_ = 0, tappedAt_ = 0;
};
