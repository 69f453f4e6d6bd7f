/// The hero in the grip of an enemy.
#include "combat/AnimatorPlayer.h"

class AnimatorPlayerStun : public AnimatorPlayer {
protected:
    void begin(Player& hero, const StateInfo&) override { hero.stateType = PlayerStateType::Stun; }

    void step(Player& hero, const StateInfo&) override {
        if (hero.stateType == PlayerStateType::Stun && hero.curSpecialStateContinueTm <= 0) hero.RemoveSpecialAttack();
    }
};

/// Glides to an enemy that pulls him.
class AnimatorPlayerAdsorption : public AnimatorPlayer {
protected:
    void begin(Player& hero, const StateInfo&) override {
        hero.stateType = PlayerStateType::Adsorption;
        if (hero.adsorptionTF) {
            hero.ChangeRotation(hero.adsorptionTF->position().z >= hero.object().position().z);
            hero.SetPlayerAdsorptionMove();
        }
        if (hero.adsorptionEffect) hero.adsorptionEffect->show();
    }

    void step(Player& hero, const StateInfo& state) override {
        if (hero.stateType != PlayerStateType::Adsorption || state.time < 1) return;
        hero.SetAnimation(PlayerStateType::WakeUp);
        hero.SetMove(true);
    }
};

static const RegisteredBehaviour<AnimatorPlayerStun, AnimatorPlayerAdsorption> registeredHeld;
