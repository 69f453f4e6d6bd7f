#pragma once
/// What rear troops do their own way.
#include "enemies/AfterEnemy.h"
#include "enemies/EnemyHurtStates.h"
#include "enemies/EnemyMoveStates.h"

template <class Base>
class AfterState : public Base {
protected:
    using Base::Base;
    AfterEnemy& after() const { return static_cast<AfterEnemy&>(this->enemy()); }
};

/// Sinks into the ground, on the hero's lane.
class DownAfterEnemy : public AfterState<EnemyBehaviour> {
public:
    DownAfterEnemy() : AfterState(State::Down) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo& playing) override;
};

/// Glides to its place in the formation. Without one it comes up before the hero, or strikes from behind him.
class DownWalkAfterEnemy : public AfterState<EnemyBehaviour> {
public:
    DownWalkAfterEnemy() : AfterState(State::DownWalk) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;
    void Leave(const StateInfo&) override;

private:
    void RiseFromWall();
    void ChooseTargetPoint();
    /// Tells whether it is there; then it faces the hero.
    bool GlideTo(float z, float speedRate);

    bool isAfterSkill = false; ///< this time it strikes from behind him
    float lastPlayerZ = 0;     ///< when it chose
    float targetPoint = 0;     ///< from where
};

class DownUpAfterEnemy : public AfterState<EnemyBehaviour> {
public:
    DownUpAfterEnemy() : AfterState(State::DownUp) {}

protected:
    void Frame(const StateInfo& playing) override;
};

/// Sinks again when it has lost the hero.
class MoveAfterEnemy : public AfterState<MoveNormalEnemy> {
    bool OutOfCameraAction() override;
};

class HurtAfterEnemy : public AfterState<HurtNormalEnemy> {
    void StateEnter() override {} // without turning to him
    void AfterHurt() override;
};

class WakeUpAfterEnemy : public AfterState<WakeUpNormalEnemy> {
    void AfterWakeUp() override;
};
