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
class DownWalkAfter : public FindTargetTuJi {
    void StateEnter() override { SetDown(true); }
    void ReachTarget() override {
        SetDown(false);
        FindTargetTuJi::ReachTarget();
    }
    void SetDown(bool isDown) { static_cast<AfterShootEnemy&>(enemy()).isDownState = isDown; }
};

/// Keeps its place, facing the hero, until it can shoot.
class IdleAfter : public EnemyBehaviour {
public:
    float speed = 1; ///< times the picture's

    IdleAfter() : EnemyBehaviour(State::Idle) {}

protected:
    void Enter(const StateInfo&) override { enemy().LookTarget(); }
    void Frame(const StateInfo&) override;

    FIELDS(IdleAfter, speed)
};

class AttackAfter : public AttackNormalEnemy {
    void FlyShootMove() override { static_cast<RideEnemy&>(enemy()).KeepPace(); }
    void AfterAttack() override { enemy().ChangeState(State::FindTarget); }
};

class HurtAfter : public HurtNormalEnemy {
    void AfterHurt() override {
        if (enemy().isGround) enemy().ChangeState(State::FindTarget);
    }
};

// ---------------------------------------------------------------- in the air

template <class Base>
class FlyShootState : public Base {
protected:
    using Base::Base;
    FlyShootEnemy& flyer() const { return static_cast<FlyShootEnemy&>(this->enemy()); }
};

/// First to the height of its place, then there.
class FindTargetFly : public FlyShootState<EnemyBehaviour> {
public:
    float ySpeed = 2;
    float zSpeed = 1.5F; ///< times the picture's

    FindTargetFly() : FlyShootState(State::FindTarget) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;

    FIELDS(FindTargetFly, ySpeed, zSpeed)

private:
    bool isReachHeight = false;
};

/// Hovers; dives to strike, and climbs back.
class FlyFly : public FlyShootState<EnemyBehaviour> {
public:
    float ySpeed = 1;

    FlyFly() : FlyShootState(State::Fly) {}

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
