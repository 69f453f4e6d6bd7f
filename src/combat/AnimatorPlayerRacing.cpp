/// The hero in a race stage: he stands on the vehicle or runs on a bridge, ducks, and shoots in all of that.
#include "combat/AnimatorPlayer.h"

class AnimatorPlayerStand : public PlayerIn<PlayerStateType::Stand> {
protected:
    void step(Player& hero, const StateInfo&) override {
        if (hero.isOnBridge)
            hero.SetAnimation(PlayerStateType::RaceRun);
        else if (hero.isRaceModeDown)
            hero.SetAnimation(PlayerStateType::Down);
    }
};

class AnimatorPlayerDown : public PlayerIn<PlayerStateType::Down> {
protected:
    void step(Player& hero, const StateInfo& state) override {
        if (!hero.isRaceModeDown)
            hero.SetAnimation(PlayerStateType::Stand);
        else if (isOver(state))
            hero.SetAnimation(PlayerStateType::Down);
    }
};

class AnimatorPlayerRaceRun : public PlayerIn<PlayerStateType::RaceRun> {
protected:
    void step(Player& hero, const StateInfo&) override {
        if (hero.isOnVehicle) hero.SetAnimation(PlayerStateType::Stand);
    }
};

template <PlayerStateType Type, Ref<NormalSkill> ShootSkills::*Shot>
class Shooting : public PlayerIn<Type> {
protected:
    void begin(Player& hero, const StateInfo&) override { this->showUntilExit(hero.shootSkills.*Shot); }
};

class AnimatorPlayerShoot : public Shooting<PlayerStateType::Shoot, &ShootSkills::standShoot> {
protected:
    void step(Player& hero, const StateInfo& state) override {
        if (isOver(state))
            hero.SetAnimation(PlayerStateType::Stand);
        else if (hero.isOnBridge)
            hero.SetAnimation(PlayerStateType::RunShoot);
        else if (hero.isRaceModeDown)
            hero.SetAnimation(PlayerStateType::DownShoot);
    }
};

class AnimatorPlayerRunShoot : public Shooting<PlayerStateType::RunShoot, &ShootSkills::runShoot> {
protected:
    void step(Player& hero, const StateInfo& state) override {
        if (isOver(state))
            hero.SetAnimation(PlayerStateType::RaceRun);
        else if (hero.isOnVehicle)
            hero.SetAnimation(PlayerStateType::Shoot);
    }
};

class AnimatorPlayerJumpShoot : public Shooting<PlayerStateType::JumpShoot, &ShootSkills::jumpShoot> {
protected:
    void step(Player& hero, const StateInfo& state) override {
        if (hero.isOnBridge || hero.isOnVehicle) {
            hero.SetAnimation(hero.isOnBridge ? PlayerStateType::RunShoot : PlayerStateType::Shoot);
        } else if (isOver(state)) {
            hero.AfterJumpAttack = true; // falls on
            hero.SetAnimation(PlayerStateType::Jump);
        }
    }
};

class AnimatorPlayerDownShoot : public Shooting<PlayerStateType::DownShoot, &ShootSkills::downShoot> {
protected:
    void step(Player& hero, const StateInfo& state) override {
        if (isOver(state))
            hero.SetAnimation(PlayerStateType::Down);
        else if (!hero.isRaceModeDown)
            hero.SetAnimation(PlayerStateType::Shoot);
    }
};

static const RegisteredBehaviour<AnimatorPlayerStand, AnimatorPlayerDown, AnimatorPlayerRaceRun, AnimatorPlayerShoot,
                                 AnimatorPlayerRunShoot, AnimatorPlayerJumpShoot, AnimatorPlayerDownShoot>
    registeredRacing;
