#pragma once
/// What ranged troops do their own way, alone and in a tower.
#include "enemies/EnemyAttackStates.h"
#include "enemies/EnemyHurtStates.h"
#include "enemies/EnemyMoodStates.h"
#include "enemies/EnemyMoveStates.h"
#include "enemies/RemoteEnemy.h"

template <class Base>
class RemoteState : public Base {
protected:
    using Base::Base;
    RemoteEnemy& remote() const { return static_cast<RemoteEnemy&>(this->enemy()); }
    /// Whether it stands in a tower; then it goes on there.
    bool BackToTower() {
        if (!remote().isFormation) return false;
        remote().ChangeState(remote().index == 0 ? EnemyStateType::MoveBottom : EnemyStateType::IdleAbove);
        return true;
    }
};

// ---------------------------------------------------------------- alone

/// Against a wall it stands and shoots, flees when the hero is near, and then runs on.
class MoveRemoteEnemy : public RemoteState<MoveNormalEnemy> {
protected:
    void StateEnter() override;
    bool IgnoreAction() override;

private:
    bool isIgnoreOver = false; ///< runs on now
};

/// A tower shoots from all its barrels.
class AttackRemoteEnemy : public RemoteState<AttackNormalEnemy> {
    void StateEnter() override {
        if (remote().isFormation && remote().index == 0) RemoteEnemyManager::mInstance->SetAttack();
    }
    void AfterAttack() override {
        if (!BackToTower()) AttackNormalEnemy::AfterAttack();
    }
};

class SkillRemoteEnemy : public RemoteState<SkillNormalEnemy> {
    void AfterSkill() override {
        if (!BackToTower()) SkillNormalEnemy::AfterSkill();
    }
};

class ProvokeRemoteEnemy : public RemoteState<ProvokeNormalEnemy> {
    void AfterProvoke() override {
        if (!BackToTower()) ProvokeNormalEnemy::AfterProvoke();
    }
};

class ProvocativeRemoteEnemy : public RemoteState<ProvocativeNormalEnemy> {
    void AfterProvocative() override {
        if (!BackToTower()) ProvocativeNormalEnemy::AfterProvocative();
    }
};

/// Pulled away from below the others.
class AdsorptionRemoteEnemy : public RemoteState<AdsorptionNormalEnemy> {
    void StateEnter() override;
};

// ---------------------------------------------------------------- a tower comes about

/// Comes down onto its place.
class DownRemoteEnemy : public RemoteState<EnemyBehaviour> {
public:
    std::vector<float> totalTms; ///< seconds, for each place

    DownRemoteEnemy() : RemoteState(State::Down) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;

    FIELDS(DownRemoteEnemy, totalTms)

private:
    float speedY = 0;
    float costTm = 0; ///< seconds on the way
};

/// Runs toward the one with whom it forms a tower.
class ToFormationRemoteEnemy : public RemoteState<EnemyBehaviour> {
public:
    ToFormationRemoteEnemy() : RemoteState(State::ToFormation) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;

private:
    void LookAtPartner();

    double rotateTm = 0; ///< looks again at this game time
};

/// Three steps up: crouches, climbs, and stands.
class ClimbStartRemoteEnemy : public RemoteState<EnemyBehaviour> {
public:
    ClimbStartRemoteEnemy() : RemoteState(State::ClimbStart) {}

protected:
    void Enter(const StateInfo&) override { LookAlongRoad(remote().formationTarget->IsLookRight()); }
    void Frame(const StateInfo& playing) override;
};

class ClimbRemoteEnemy : public RemoteState<EnemyBehaviour> {
public:
    float climbSpeed = 2;

    ClimbRemoteEnemy() : RemoteState(State::Climb) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;

    FIELDS(ClimbRemoteEnemy, climbSpeed)

private:
    float speedZ = 0, totalTm = 0, costTm = 0;
};

class ClimbOverRemoteEnemy : public RemoteState<EnemyBehaviour> {
public:
    ClimbOverRemoteEnemy() : RemoteState(State::ClimbOver) {}

protected:
    void Frame(const StateInfo& playing) override;
};

// ---------------------------------------------------------------- a tower stands

/// Waits until the others are on it.
class IdleBottomRemoteEnemy : public RemoteState<EnemyBehaviour> {
public:
    IdleBottomRemoteEnemy() : RemoteState(State::IdleBottom) {}
};

/// Rides.
class IdleAboveRemoteEnemy : public RemoteState<EnemyBehaviour> {
public:
    IdleAboveRemoteEnemy() : RemoteState(State::IdleAbove) {}

protected:
    void Enter(const StateInfo&) override;
};

/// Walks and fights with the others on its head; when it stops, it may taunt, and with it the whole room.
class MoveBottomRemoteEnemy : public RemoteState<MoveNormalEnemy> {
public:
    float provocativeRate = 0;

    MoveBottomRemoteEnemy() : RemoteState(State::MoveBottom) {}

protected:
    void StateEnter() override;
    bool StopWandering() override;
    void GoAway() override;

    FIELDS(MoveBottomRemoteEnemy, provocativeRate)
};

class BackBottomRemoteEnemy : public RemoteState<BackNormalEnemy> {
public:
    BackBottomRemoteEnemy() : RemoteState(State::BackBottom, 0) {}

protected:
    void AfterBack() override { remote().ChangeState(State::MoveBottom); }
};

class HurtBottomRemoteEnemy : public RemoteState<HurtNormalEnemy> {
public:
    HurtBottomRemoteEnemy() : RemoteState(State::HurtBottom) {}

protected:
    void AfterHurt() override;
    Ref<NormalSkill> GetHurtSkill() const override { return remote().bottomHurtSkill; }
};

/// The tower has broken: it falls.
class SpreadRemoteEnemy : public RemoteState<EnemyBehaviour> {
public:
    SpreadRemoteEnemy() : RemoteState(State::Spread) {}

protected:
    void Enter(const StateInfo&) override { remote().LookTarget(); }
    void Frame(const StateInfo&) override;
};
