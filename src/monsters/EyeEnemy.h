#pragma once
#include "enemies/RideEnemy.h"

/// A floating eye of the rides. It always looks at the hero: from behind it follows him, ahead of him it backs away.
class EyeEnemy : public RideEnemy {
public:
    void InitData() override { isGravity = false; }
    void SubUpdate() override;
    StateType PaceState() const { return IsLookRight() ? StateType::Move : StateType::Back; }

protected:
    StateType FirstState() const override { return PaceState(); }

private:
    void CheckPlayerZ();
};
