#pragma once
/// What rear troops do their own way.
#include "enemies/AfterEnemy.h"
#include "enemies/EnemyHurtStates.h"
#include "enemies/EnemyMoveStates.h"

/// Sinks into the ground, on the hero's lane.
class DownAfterEnemy : public StateOf<AfterEnemy> {
public:
    DownAfterEnemy() : StateOf(State::Down) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo& playing) override;
};

/// Glides to its place in the formation. Without one it comes up before the hero, or strikes from behind him.
class DownWalkAfterEnemy : public StateOf<AfterEnemy> {
public:
    DownWalkAfterEnemy() : StateOf(State::DownWalk) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;

private:
    void RiseFromWall();
    void ChooseTargetPoint();
    /// Tells whether it is there; then it faces the hero.
    bool GlideTo(float z, float speedRate);

    bool isAfterSkill = false; ///< this time it strikes from behind him
    float lastPlayerZ = 0;     ///< when it chose
    float targetPoint = 0;     ///< from where
};

class DownUpAfterEnemy : public StateOf<AfterEnemy> {
public:
    DownUpAfterEnemy() : StateOf(State::DownUp) {}

protected:
    void Frame(const StateInfo& playing) override;
};

/// Sinks again when it has lost the hero.
class MoveAfterEnemy : public StateOf<AfterEnemy, MoveNormalEnemy> {
    bool OutOfCameraAction() override;
};

class HurtAfterEnemy : public StateOf<AfterEnemy, HurtNormalEnemy> {
    void StateEnter() override {} // without turning to him
    void AfterHurt() override;
};

class WakeUpAfterEnemy : public StateOf<AfterEnemy, WakeUpNormalEnemy> {
    void AfterWakeUp() override;
};
