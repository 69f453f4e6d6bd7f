/// The hero hurt, down, dead and back again.
#include "combat/AnimatorPlayer.h"
#include "foundation/ResourcePool.h"
#include "foundation/SoundManager.h"
#include "stage/GameManager.h"
#include "stage/LevelManger.h"

/// "Hurt1" flinches; "Hurt2" and "Hurt3" throw him down.
class AnimatorPlayerHurt : public AnimatorPlayer {
protected:
    void begin(Player& hero, const StateInfo&) override {
        hero.stateType = PlayerStateType::Hurt;
        const bool isHeavy = hero.curHurtI != static_cast<int>(HurtType::NormalHurt);
        if (hero.HurtAudioClips.size() > 1) SoundManager::self->SetPlaySpeakAC(hero.HurtAudioClips[isHeavy]);
        if (hero.isGround) hero.curSpeedZ = 0;
        hero.isGravity = true;
        hero.CurAttack = 0;
        hero.curatkTime = 0; // his chain is broken
    }

    void step(Player& hero, const StateInfo& state) override {
        if (hero.stateType != PlayerStateType::Hurt) return;
        hero.DoForceMove();
        if (!isOver(state)) return;
        if ((state.is("Hurt2") || state.is("Hurt3")) && !LevelManger::Instance->CurIsUsePet)
            hero.SetAnimation(PlayerStateType::WakeUp);
        else
            hero.SetAnimation("StateI", PlayerStateType::Move);
    }
};

class AnimatorPlayerWakeUp : public AnimatorPlayer {
protected:
    void begin(Player& hero, const StateInfo&) override {
        hero.stateType = PlayerStateType::WakeUp;
        if (hero.isGround) hero.curSpeedZ = 0;
    }

    void step(Player& hero, const StateInfo& state) override {
        if (isOver(state)) hero.SetAnimation(PlayerStateType::Move);
    }
};

class AnimatorPlayerDead : public AnimatorPlayer {
protected:
    void begin(Player& hero, const StateInfo&) override {
        hero.stateType = PlayerStateType::Dead;
        hero.SetMove(false);
        hero.isGravity = true;
        hero.jumpCount = 0;
        GameManager::Instance->gamestate = GameState::Pause;
    }

    void step(Player& hero, const StateInfo& state) override {
        if (!isOver(state) || !hero.BeDeadByHp) return;
        hero.BeDeadByHp = false;
        hero.SetAnimation(PlayerStateType::WillDead);
    }
};

/// Lies dead while he can still be revived.
class AnimatorPlayerWillDead : public AnimatorPlayer {
protected:
    void begin(Player& hero, const StateInfo&) override {
        hero.stateType = PlayerStateType::WillDead;
        if (GameManager::Instance->gamestate == GameState::Failed) hero.beginLastCountdown();
    }
};

class AnimatorPlayerRelive : public AnimatorPlayer {
protected:
    void begin(Player& hero, const StateInfo&) override {
        hero.stateType = PlayerStateType::Relive;
        SoundManager::self->SetPlaySpeakAC(hero.ReviveAudioClip);
        if (hero.ReviveEffectObj)
            ResourcePool::Instance().Spawn(hero.ReviveEffectObj, hero.object().position(), NoRotation);
    }

    void step(Player& hero, const StateInfo& state) override {
        if (!isOver(state)) return;
        hero.SetAnimation(PlayerStateType::Move);
        LevelManger::Instance->NoticeEnemy(false);
    }
};

static const RegisteredBehaviour<AnimatorPlayerHurt, AnimatorPlayerWakeUp, AnimatorPlayerDead, AnimatorPlayerWillDead,
                                 AnimatorPlayerRelive>
    registeredFalling;
