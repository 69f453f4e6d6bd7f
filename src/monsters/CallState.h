#pragma once
/// What enemies that call others have in common.
#include "enemies/EnemyComeStates.h"

/// Comes in on the hero's lane, ready to fight.
class ComeToHisLane : public EnemyEntrance {
protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo& playing) override;

    virtual void AfterCome() = 0;
};

/// Calls minions, one after the other.
class CallState : public EnemyBehaviour {
public:
    float spawnCd = 0.2F;     ///< seconds between two of them
    float animationStart = 0; ///< they come from this share of the clip on

protected:
    CallState() : EnemyBehaviour(State::Call) {}
    void Enter(const StateInfo&) override { curSpawnCd = 0; }
    void Frame(const StateInfo& playing) override;

    virtual int& Left() = 0; ///< how many are still to come
    virtual void SpawnMinion() = 0;
    virtual void AfterCall() = 0;
    /// A copy of a template, where the caller is, as strong as the stage's other enemies.
    template <class Minion>
    Minion& Spawn(const Ref<SceneObject>& minion) {
        return AsKind<Minion>(SpawnHere(minion));
    }

    FIELDS(CallState, spawnCd, animationStart)

private:
    Enemy& SpawnHere(const Ref<SceneObject>& minion) const;

    float curSpawnCd = 0; ///< seconds until the next one
};
