#pragma once
/// What the enemies of the rides do. All of them head for a place in the running picture, in shares of the view, and
/// keep pace with it.
#include "enemies/AfterShootEnemy.h"
#include "enemies/EnemyAttackStates.h"
#include "enemies/EnemyHurtStates.h"
#include "enemies/FlyShootEnemy.h"

/// Moves to that place along the road, and strikes there.
class FindTargetTuJi : public EnemyBehaviour {
public:
    float speed = 1.5F; ///< times the picture's

    FindTargetTuJi() : EnemyBehaviour(State::FindTarget) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;

    virtual void StateEnter() {}
    virtual void ReachTarget() { enemy().ChangeState(State::Attack); }

    FIELDS(FindTargetTuJi, speed)
};

// ---------------------------------------------------------------- on the ground

class FindTargetAfter : public FindTargetTuJi {
    void ReachTarget() override { enemy().ChangeState(State::Idle); }
};

/// The same below the ground, and comes up to strike.
class DownWalkAfter : public StateOf<AfterShootEnemy, FindTargetTuJi> {
    void StateEnter() override { self().Mark(self().isDownState); }
};

/// Keeps its place, facing the hero, until it can shoot.
class IdleAfter : public StateOf<RideEnemy> {
public:
    float speed = 1; ///< times the picture's

    IdleAfter() : StateOf(State::Idle) {}

protected:
    void Enter(const StateInfo&) override { enemy().LookTarget(); }
    void Frame(const StateInfo&) override;

    FIELDS(IdleAfter, speed)
};

class AttackAfter : public StateOf<RideEnemy, AttackNormalEnemy> {
    void FlyShootMove() override { self().KeepPace(); }
    void AfterAttack() override { enemy().ChangeState(State::FindTarget); }
};

class HurtAfter : public HurtNormalEnemy {
    void AfterHurt() override {
        if (enemy().isGround) enemy().ChangeState(State::FindTarget);
    }
};

// ---------------------------------------------------------------- in the air

/// First to the height of its place, then there.
class FindTargetFly : public StateOf<FlyShootEnemy> {
public:
    float ySpeed = 2;
    float zSpeed = 1.5F; ///< times the picture's

    FindTargetFly() : StateOf(State::FindTarget) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;

    FIELDS(FindTargetFly, ySpeed, zSpeed)

private:
    bool isReachHeight = false;
};

/// Hovers; dives to strike, and climbs back.
class FlyFly : public StateOf<FlyShootEnemy> {
public:
    float ySpeed = 1;

    FlyFly() : StateOf(State::Fly) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;

    FIELDS(FlyFly, ySpeed)

private:
    void SetIsUp();

    bool isUp = false; ///< at the height of its place
    bool isCountLiftTime = false;
    float curLiftTime = 0; ///< seconds of this dive or climb
};

class AttackFly : public AttackNormalEnemy {
    void AfterAttack() override { enemy().ChangeState(State::Fly); }
};
