#pragma once
#include "engine/animation/AnimatorGraph.h"

#include <cstdint>

/// Puts the parts of a body where clips say. It writes only what the running clip moves; what an earlier one had moved
/// goes back to how it was laid out.
class BodyPose {
public:
    void find(SceneObject& body, const std::vector<std::string>& parts);
    /// Another clip begins; the pose goes over to it in some seconds.
    void enter(const AnimatorGraph::State& state, double ease);
    void show(const AnimatorGraph::State& state, double rounds, double seconds);
    void reset(); ///< all as it was laid out

private:
    struct Place {
        Vec3 position{0};
        Quat rotation = NoRotation;
        Vec3 scale{1};
    };
    enum Channel : std::uint8_t { Move = 1, Turn = 2, Scale = 4 };
    enum Shown : std::int8_t { AsLaidOut = -1, Off, On };

    struct Part {
        Ref<SceneObject> object;
        Place laidOut, from, goal;
        bool laidOutOn = true;
        std::uint8_t moved = 0; ///< channels to write: the clip's, and those on their way back
        std::uint8_t ofClip = 0;
        Shown shown = AsLaidOut, wanted = AsLaidOut;
    };
    static Place placeOf(const SceneObject& object);
    void write(float progress);
    void switchParts();

    std::vector<Part> parts_;
    double ease_ = 0, eased_ = 0;
    bool settled_ = true;  ///< nothing moves until the next clip
    unsigned changes_ = 0; ///< switching a part runs callbacks, which may change all this
};
