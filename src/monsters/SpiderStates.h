#pragma once
/// The spider mother's nest and her guards' patrol.
#include "enemies/EnemyMoodStates.h"
#include "enemies/EnemyMoveStates.h"
#include "monsters/CallState.h"
#include "monsters/SpiderMother.h"

// ---------------------------------------------------------------- the mother

class ComeSpiderMother : public StateOf<SpiderMother, ComeToHisLane> {
public:
    float spawnDistanceFormWall = 4; ///< so near to a door she nests where she stands

protected:
    void Enter(const StateInfo& playing) override;
    void AfterCome() override;

    FIELDS(ComeSpiderMother, spawnDistanceFormWall)
};

/// To her nest.
class FindTargetSpiderMother : public StateOf<SpiderMother> {
public:
    FindTargetSpiderMother() : StateOf(State::FindTarget) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;
};

/// In her nest. Calls whenever she may and has room for more.
class SpawnSpiderMother : public StateOf<SpiderMother> {
public:
    SpawnSpiderMother() : StateOf(State::Spawn) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;

private:
    void CountBrood();

    double checkTm = 0; ///< game time of the next count
};

/// Flings her young out of the nest, to both sides.
class CallSpiderMother : public StateOf<SpiderMother, CallState> {
public:
    Ref<SceneObject> blewSpider;
    float minY = 0, maxY = 0, minZ = 0, maxZ = 0; ///< speed of the throw

protected:
    void Enter(const StateInfo& playing) override;
    int& Left() override { return self().canSpawnNum; }
    void SpawnMinion() override;
    void AfterCall() override;

    FIELDS(CallSpiderMother, blewSpider, minY, maxY, minZ, maxZ)

private:
    Quat oriQua = NoRotation; ///< how she stood before
};

// After most things she goes back to her nest.
class IdleSpiderMother : public StateOf<SpiderMother, Idle> {
    void AfterIdle() override;
};
class GuideSpiderMother : public StateOf<SpiderMother, GuideNormalEnemy> {
    void AfterGuide() override;
};
class ProvocativeSpiderMother : public StateOf<SpiderMother, ProvocativeNormalEnemy> {
    void AfterProvocative() override {
        if (!self().BackToNest()) ProvocativeNormalEnemy::AfterProvocative();
    }
};
class ProvokeSpiderMother : public StateOf<SpiderMother, ProvokeNormalEnemy> {
    void AfterProvoke() override {
        if (!self().BackToNest()) ProvokeNormalEnemy::AfterProvoke();
    }
};

// ---------------------------------------------------------------- her guards

/// Tells her that it is there.
class MoveGuardsSpider : public StateOf<GuardsSpider, MoveNormalEnemy> {
    void StateEnter() override;
};

/// To its post.
class FindTargetGuardsSpider : public StateOf<GuardsSpider> {
public:
    FindTargetGuardsSpider() : StateOf(State::FindTarget) {}

protected:
    void Frame(const StateInfo&) override;
};

/// Walks up and down beside her.
class PatrolGuardsSpider : public StateOf<GuardsSpider> {
public:
    PatrolGuardsSpider() : StateOf(State::Patrol) {}

protected:
    void Frame(const StateInfo&) override;

private:
    bool isOutward = true; ///< on the way to the far end, as far as a wall lets it
};

class ProvocativeGuardsSpider : public StateOf<GuardsSpider, ProvocativeNormalEnemy> {
    void AfterProvocative() override;
};
