#pragma once
#include "engine/input/Input.h"

#include <map>

/// What a player who steers himself acts with: fingers on the screen, or at a computer the keys that stand for them.
class Hands {
public:
    enum class Kind { Fingers, Keys };
    Hands(Kind kind = Kind::Fingers) : isAtKeys(kind == Kind::Keys) {}

    void touch(int finger, Vec2 at); ///< where no key touches, he goes back
    void lift(int finger);

    bool isAtKeys;

private:
    std::map<int, Key> pressed_; ///< by the finger that each stands for
};
