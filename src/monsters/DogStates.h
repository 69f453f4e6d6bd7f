#pragma once
/// How a dog bites: its skill catches the hero, it runs to him, holds him in its bite, and is kicked off or lets go.
#include "combat/AttackParam.h"
#include "enemies/EnemyAttackStates.h"
#include "enemies/EnemyMoveStates.h"
#include "monsters/Dog.h"

class SkillDog : public StateOf<Dog, SkillNormalEnemy> {
    void AfterSkill() override;
};

/// Runs to where the hero was when it began.
class FindTargetDog : public StateOf<Dog> {
public:
    FindTargetDog() : StateOf(State::FindTarget) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;

private:
    Vec3 targetPos{0};
};

/// A spring has brought it to his board; it runs on.
class GuideDog : public StateOf<Dog, GuideNormalEnemy> {
    void AfterGuide() override;
};

class BiteDog : public StateOf<Dog> {
public:
    Ref<SceneObject> biteEffect;
    Vec3 addPos{0};     ///< where it appears, as the dog sees it
    float ShowTm = 0;   ///< when it does first, as a share of the clip
    AnimaPoint damage;  ///< of each bite
    float attackCD = 1; ///< seconds between them
    Asset<SoundClip> biteAC;

    BiteDog() : StateOf(State::Bite) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo& playing) override;

    FIELDS(BiteDog, biteEffect, addPos, ShowTm, damage, attackCD, biteAC)

private:
    void BeginHold();
    void EndHold();
    void StepBack();
    void ShowBite(const StateInfo& playing);

    Vec3 spawnPos{0};
    bool isShowOnce = false;
    double nextShowTm = 0, nextAttackTm = 0; ///< game time
    AttackParam attackParam;
};

/// The hero has kicked it off.
class BiteHurtDog : public StateOf<Dog> {
public:
    BiteHurtDog() : StateOf(State::BiteHurt) {}

protected:
    void Enter(const StateInfo&) override { MirrorWithHero(); }
    void Frame(const StateInfo& playing) override;
};

/// It lets go.
class BiteOverDog : public StateOf<Dog> {
public:
    BiteOverDog() : StateOf(State::BiteOver) {}

protected:
    void Enter(const StateInfo&) override { MirrorWithHero(); }
    void Frame(const StateInfo& playing) override;
};
