#pragma once
#include "engine/Sequence.h"

#include <memory>
#include <string>

/// A scene change under way. A sequence can await it: the result tells whether the scene came.
class SceneLoad {
public:
    bool isDone() const { return state_->done; }
    /// There is no such scene; the old one stayed.
    bool hasFailed() const { return state_->failed; }

    /// Whoever makes the change reports how it went.
    void finish(bool came) { *state_ = {true, !came}; }

    bool await_ready() const { return isDone(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> waiting) {
        until([state = state_] { return state->done; }).await_suspend(waiting);
    }
    bool await_resume() const { return !hasFailed(); }

private:
    struct State {
        bool done = false;
        bool failed = false;
    };
    std::shared_ptr<State> state_ = std::make_shared<State>();
};

/// The loaded scene. A change comes at the end of a frame: the old scene goes as a whole, then the new one's objects
/// are made in the order of its file and activated together, with time running. Kept objects stay.
class Scenes {
public:
    /// Replaces the scene by the one of `scenes/NAME.json`.
    SceneLoad load(const std::string& name);
    const std::string& current() const { return current_; }

private:
    friend class World;
    void change();

    std::string current_, next_;
    SceneLoad load_;
    bool pending_ = false;
};
