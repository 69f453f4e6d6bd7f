#pragma once
#include "enemies/EnemyBehaviour.h"

/// Dragged backward into a black hole, the faster the nearer it is.
class HoldoutNormalEnemy : public EnemyBehaviour {
public:
    HoldoutNormalEnemy() : EnemyBehaviour(State::Holdout) {}

protected:
    void Frame(const StateInfo&) override;
};

/// Held in the middle of a black hole.
class FollowNormalEnemy : public EnemyBehaviour {
public:
    FollowNormalEnemy() : EnemyBehaviour(State::Follow) {}

protected:
    void Frame(const StateInfo&) override;
};
