#pragma once
#include "engine/Component.h"
#include "engine/animation/BodyPose.h"

#include <functional>

/// A cutscene: its clip moves and switches the objects below it, once. It starts by itself whenever its object is
/// switched on, and runs on game time, step by step with the animators.
class Timeline final : public Component {
public:
    Asset<Clip> clip;

    /// Called once each time it has come to its end or was skipped, never inside the call that switched it on.
    std::function<void()> finished;

    bool isPlaying() const { return playing_; }
    double time() const { return time_; } ///< in seconds
    /// Puts everything in its end state and finishes. Before its first step that waits for the step; when it isn't
    /// playing nothing happens.
    void skip();

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void step();

    FIELDS(Timeline, clip)
    OPERATIONS(Timeline, skip)

private:
    void show();

    AnimatorGraph::State state_; ///< what an animator would have for the clip
    BodyPose pose_;
    double time_ = 0;
    bool playing_ = false;
    bool begun_ = false;
};
