#pragma once
#include "enemies/RideEnemy.h"

/// The assault flyer of the rides: comes to its place in the picture, strikes once and hovers there until the picture
/// leaves it behind.
class TuJiEnemy : public RideEnemy {
public:
    void InitData() override { isGravity = false; }
};
