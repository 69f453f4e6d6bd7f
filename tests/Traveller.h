#pragma once
#include "Steering.h"

/// A player who finds his way through the whole game by touches alone, from the first consent on: he goes where a
/// lesson points or where the way on is, lets his hero grow while he can pay for it, and fights as `Steering` does.
class Traveller {
public:
    explicit Traveller(unsigned seed = 1, const Hands& hands = {})
        : fight_(seed, Steering::Manner::Practised, hands), hands_(hands) {}

    void play(); ///< once before each frame

private:
    Ref<SceneObject> wayOn() const; ///< what he taps next on the pages in view
    void tap(Vec2 point);
    void goBack();

    Steering fight_;
    Hands hands_;
    double next_ = 0; ///< real time of the next change of his finger
    bool isDown_ = false;
    bool isLost_ = false; ///< he sees no way on
};
