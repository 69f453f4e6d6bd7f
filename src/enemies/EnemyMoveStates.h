#pragma once
#include "enemies/EnemyBehaviour.h"

/// The hub of every fight: hunts the hero while he is far, keeps its distance, wanders about between its blows, runs
/// off from walls, and begins attacks and skills. Kinds that walk or fly their own way override its steps.
class MoveNormalEnemy : public EnemyBehaviour {
public:
    static constexpr float constIgnoreTime = 1.5F;

    float ignoreTime = constIgnoreTime; ///< seconds that it still runs from a wall
    bool isIgnore = false;              ///< it does so, whatever the hero does
    float maxAnimatorSpeed = 2;         ///< "Forward" of its run

    MoveNormalEnemy() : MoveNormalEnemy(State::Move) {}

protected:
    explicit MoveNormalEnemy(State state) : EnemyBehaviour(state) {}

    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;
    void Leave(const StateInfo&) override { SetForward(1); }

    virtual void StateEnter() {}

    // The steps of a frame, in this order.
    virtual bool IsResting() const; ///< there is nobody to fight: it stands
    virtual void RunFromWall();     ///< turns from it and sets for how long it runs
    virtual void IgnoreAction();    ///< a frame of running from it
    virtual void WalkToBoard(const Ref<GroundBoard>& board);
    bool ChooseDirection(); ///< false when it does something else instead
    bool ChooseSpeed();     ///< the same
    virtual void Act();     ///< walks on, and strikes if it can

    // What kinds choose otherwise.
    virtual float RetreatRate() const; ///< chance that it gives way to a hero who is too close, at each draw
    virtual bool StopWandering();      ///< its draw says: stand. False when it does something else instead
    virtual void GoAway() { Retreat(); }
    virtual float ViewMargin() const { return 2; } ///< farther than this out of the picture it hurries back
    virtual void SetPace(bool isFar);
    /// On the way back into the picture. Tells whether it may attack in this frame.
    virtual bool OutOfCameraAction();
};

/// Stands where it is and strikes what comes near.
class MoveIdle : public EnemyBehaviour {
public:
    MoveIdle() : EnemyBehaviour(State::Move) {}

protected:
    void Enter(const StateInfo&) override { enemy().isBorned = true; }
    void Frame(const StateInfo&) override;
};

/// Runs from one attack to the next, without a rest.
class MoveToAttackNormalEnemy : public EnemyBehaviour {
public:
    MoveToAttackNormalEnemy() : EnemyBehaviour(State::MoveToAttack) {}

protected:
    void Frame(const StateInfo&) override;
};

/// Runs across the road onto its lane.
class MoveToTrackNormalEnemy : public EnemyBehaviour {
public:
    MoveToTrackNormalEnemy() : EnemyBehaviour(State::MoveToTrack) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;

    virtual void StateEnter() {}
    virtual void AfterMove();

private:
    float totalTm = 0, costTm = 0; ///< seconds that the way takes, and those run
};

/// Walks to the spring that leads toward the hero's board.
class MoveToSpringNormalEnemy : public EnemyBehaviour {
public:
    MoveToSpringNormalEnemy() : EnemyBehaviour(State::MoveToSpring) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;

private:
    Ref<GroundBoard> from; ///< where the way to the spring begins
};

/// In the air, with an effect; may go straight into an attack when it lands.
class AirborneEnemy : public EnemyBehaviour {
protected:
    using EnemyBehaviour::EnemyBehaviour;

    virtual void StateEnter() { showUntilExit(enemy().jumpEffect); }
    void ChooseAfterLanding();
};

/// A spring carries it along its path.
class GuideNormalEnemy : public AirborneEnemy {
public:
    GuideNormalEnemy() : AirborneEnemy(State::Guide) {}

protected:
    void Enter(const StateInfo&) override { StateEnter(); }
    void Frame(const StateInfo&) override;

    virtual void AfterGuide() { ChooseAfterLanding(); }
};

class JumpNormalEnemy : public AirborneEnemy {
public:
    JumpNormalEnemy() : AirborneEnemy(State::Jump) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo& playing) override;

    /// Whether it has landed, and what follows.
    virtual void StateUpdate(const StateInfo& playing);
};

/// A short pause; an iced enemy stands in it too.
class Idle : public EnemyBehaviour {
public:
    Idle() : EnemyBehaviour(State::Idle) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;

    virtual void StateEnter() {}
    virtual void AfterIdle();

private:
    float idleCd = 1; ///< seconds left
};
