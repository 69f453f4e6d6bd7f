#pragma once
#include "combat/Player.h"

/// What the hero does in the states of his animator: the base of one small class for each kind of state, named by the
/// graphs. They drive the hero in play, whoever's animator it is; while there is none they rest.
///
/// A state begins with `Player::stateType` as it stands in the class and ends by the class's choice of the next one,
/// unless something happens to the hero before.
class AnimatorPlayer : public StateBehaviour {
public:
    void onEnter(Animator&, const StateInfo& state) final {
        if (Player::Instance) begin(*Player::Instance, state);
    }
    void onFrame(Animator&, const StateInfo& state) final {
        if (Player::Instance)
            step(*Player::Instance, state);
        else
            show(state);
    }
    void onExit(Animator&, const StateInfo&) final {
        if (Player::Instance) end(*Player::Instance);
    }

protected:
    virtual void begin(Player&, const StateInfo&) {}
    virtual void step(Player&, const StateInfo&) {}
    virtual void end(Player&) {}
    /// A frame of a model that only shows the clip, in the menus.
    virtual void show(const StateInfo&) {}

    static bool isOver(const StateInfo& state) { return state.time > 1; }
};
