#pragma once
#include "enemies/EnemyBehaviour.h"

/// Shows on a boss's body whether it is angry or weak, by the body's second animator.
class BossMood : public Component {
public:
    Asset<Material> fury; ///< its skin from its first anger on, if any

    void onCreate() override;
    void onFrame() override;

    FIELDS(BossMood, fury)

private:
    Ref<Boss> boss;
    Ref<Animator> look;
    bool wasAngry = false;
};

/// A boss grows angry.
class AngerNormalBoss : public EnemyBehaviour {
public:
    AngerNormalBoss() : EnemyBehaviour(State::Anger) {}

protected:
    void Frame(const StateInfo& playing) override {
        if (playing.time >= 1) enemy().ChangeState(State::Move);
    }
};

/// Worn out by its anger it stands there, for anyone to hit.
class WeakNormalBoss : public EnemyBehaviour {
public:
    WeakNormalBoss() : EnemyBehaviour(State::Weak) {}

protected:
    void Frame(const StateInfo&) override {
        if (!boss()->isWeak) enemy().ChangeState(State::Move);
    }
};
