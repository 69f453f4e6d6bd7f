#pragma once
#include <vector>

class Animator;

/// All animators that run, stepped in the order in which they were enabled.
class Animators {
public:
    void step();

    /// From 0 up to 1, and far from those given last: bodies that come together get a golden section of a round between
    /// them. It takes no dice from the game.
    double nextShare();

private:
    friend class Animator;
    void join(Animator& animator) { running_.push_back(&animator); }
    void leave(Animator& animator);

    std::vector<Animator*> running_; ///< who has left stands there as null until the step ends
    bool hasLeft_ = false;
    double share_ = 0;
};
