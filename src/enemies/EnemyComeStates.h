#pragma once
#include "enemies/EnemyBehaviour.h"

/// The entrance of an enemy. A boss has a camera and a voice for it, and it may stand still once while a banner shows
/// his name.
class EnemyEntrance : public EnemyBehaviour {
public:
    bool isHaveInterput = false;  ///< the banner is shown
    float animatorInterputTm = 0; ///< share of the clip at which the banner comes
    float interputTm = 0;         ///< seconds for which the banner stays
    float hideTm = 0;             ///< seconds in which the banner leaves

protected:
    EnemyEntrance() : EnemyBehaviour(State::Come) {}

    void BeginEntrance();
    void PauseForName(const StateInfo& playing);

    FIELDS(EnemyEntrance, isHaveInterput, animatorInterputTm, interputTm, hideTm)

private:
    void TurnHero();      ///< toward the boss
    void EndComeCamera(); ///< gives the player the picture and his controls back

    bool isInterput = false; ///< the banner has been shown
};

/// Comes in where it was spawned. Also ends a boss's change of pattern like an entrance.
class ComeNormalEnemy : public EnemyEntrance {
public:
    bool isFaceScreen = false; ///< looks toward the player of the game, not toward the hero

    // The stage's cutscene may begin with it.
    bool isShowCG = false;
    float delayCG = 0;      ///< seconds
    int showCGChapterI = 0; ///< only while this is the last passed stage

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo& playing) override;
    bool IsInState() const override;

    virtual void StateEnter();
    virtual void AfterCome();

    FIELDS(ComeNormalEnemy, isFaceScreen, isShowCG, delayCG, showCGChapterI)

private:
    void TakeLane();
    void ShowCG();
};

/// Comes in on its lane.
class ComeEqualX : public ComeNormalEnemy {
protected:
    void StateEnter() override;
};

/// A boss who comes out of the background.
class ComeFaceScreen : public EnemyEntrance {
public:
    float destoryBuilding = 0; ///< when the houses around him fall, as a share of the clip; 0: they don't
    Ref<SceneObject> stone;    ///< a stone that he throws, if he has one
    float showStoneTm = 0;     ///< share of the clip at which he throws it
    Vec3 addPos{0};            ///< where the stone begins, as he sees it

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo& playing) override;

    virtual void AfterCome() { enemy().ChangeState(State::Move); }

    FIELDS(ComeFaceScreen, destoryBuilding, showStoneTm, stone, addPos)

private:
    void WreckSurroundings(const StateInfo& playing);

    bool isDestroyBuilding = false, isShowStone = false; ///< done in this entrance
};

/// Waits at its place until the hero is near.
class ComeIdleNormalEnemy : public EnemyBehaviour {
public:
    ComeIdleNormalEnemy() : EnemyBehaviour(State::ComeIdle) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;

    virtual void AfterIdle() { enemy().ChangeState(State::MoveToTrack); }

private:
    bool isAwake = false;
};

/// Runs in from outside the picture and taunts as soon as it is seen.
class ComeProvokeNormalEnemy : public EnemyBehaviour {
public:
    ComeProvokeNormalEnemy() : EnemyBehaviour(State::ComeProvoke) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;
};
