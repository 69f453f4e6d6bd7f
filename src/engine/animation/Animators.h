#pragma once
#include <vector>

class Animator;

/// All animators that run, stepped in the order in which they were enabled.
class Animators {
public:
    void step();

private:
    friend class Animator;
    void join(Animator& animator) { running_.push_back(&animator); }
    void leave(Animator& animator);

    std::vector<Animator*> running_; ///< who has left stands there as null until the step ends
    bool hasLeft_ = false;
};
