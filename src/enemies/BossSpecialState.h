#pragma once
#include "enemies/EnemyBehaviour.h"

/// One clip of a boss that staggers under a burst of blows. Each leads to the next by the int "BossSpecialHurt".
class BossSpecialState : public EnemyBehaviour {
public:
    int num = 0; ///< the next clip; 3 ends it

    BossSpecialState() : EnemyBehaviour(State::BossSpecialHurt) {}

    FIELDS(BossSpecialState, num)

protected:
    void Frame(const StateInfo& playing) override;
    virtual void AfterDizziness();
};
