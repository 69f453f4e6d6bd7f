#pragma once
#include "enemies/EnemyAttackStates.h"
#include "enemies/EnemyHurtStates.h"
#include "enemies/EnemyMoveStates.h"
#include "monsters/SpiderMother.h"
#include "monsters/explosion.h"

/// A young spider, thrown out of the nest. It walks at the hero and bursts beside him, at once if he kills it there.
class BlewSpider : public Enemy {
public:
    float explosionRadius = 3;        ///< it begins to swell this near to him
    Ref<SceneObject> explosionEffect; ///< with an `explosion`
    Vec3 pos{0};                      ///< where that appears, as the spider sees it

    Ref<SpiderMother> host; ///< who called it

    void SetHost(SpiderMother& mother) { host = mother; }
    void ExplosionHurt() { explosion::BlowUp(*this, explosionEffect, pos); }

    void SubOnDisable() override;
    void GetDefense(const AttackParam&) override { isDefense = false; }
    void SetRealHurt(AttackParam& attackParam) override;
    bool GetIsCanShowHurt(const AttackParam& attackParam) override;
    void setDebuff(const AttackParam&) override {}
    bool GetIsCanFlash(int) override { return false; }
    void GetHurtAnimation(const AttackParam& attackParam) override;
    bool GetIsCanBeAdsorption() override { return false; }
    bool GetIsCanBeGrab() override { return false; }
    bool GetIsCanBeCorrect() override { return false; }
    void SetEnemyFear() override {}
    void SetAwayWhenBite(bool isBite) override { isPlayerBite = isBite; } ///< it only waits

    FIELDS(BlewSpider, explosionRadius, explosionEffect, pos)
};

/// Flies out of the nest.
class ComeBlewSpider : public EnemyBehaviour {
public:
    ComeBlewSpider() : EnemyBehaviour(State::Come) {}

protected:
    void Frame(const StateInfo&) override;
};

class MoveBlewSpider : public StateOf<BlewSpider> {
public:
    MoveBlewSpider() : StateOf(State::Move) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;
};

class ExplosionBlewSpider : public StateOf<BlewSpider, ExplosionState> {
    void Explode() override { self().ExplosionHurt(); }
};

class IdleBlewSpider : public Idle {
    void AfterIdle() override { enemy().ChangeState(State::Move); }
};

class JumpBlewSpider : public JumpNormalEnemy {
    void StateEnter() override {}
    void StateUpdate(const StateInfo& playing) override;
};

class BackBlewSpider : public BackNormalEnemy {
public:
    BackBlewSpider() : BackNormalEnemy(State::Back, 0) {}

protected:
    void Leave(const StateInfo&) override {}
};

class HurtBlewSpider : public HurtNormalEnemy {
    void AfterHurt() override;
};
