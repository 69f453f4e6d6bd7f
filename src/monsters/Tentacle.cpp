#include "monsters/Tentacle.h"

#include "combat/AttackParam.h"
#include "monsters/Nokanvi.h"

static const Registered<Tentacle> registeredTentacle;

void Tentacle::InitData() {
    isAttackCall = isCatchCall = false;
    nokanvi = nullptr;
}

/// A super elite has twice the life and is no larger than the others.
void Tentacle::SpawnInit(const EnemyClass& enemyClass) {
    EnemyClass record = enemyClass;
    record.eliteScale = oriScale;
    record.hpAdd = 2;
    record.attackAdd = 1;
    Enemy::SpawnInit(record);
}

void Tentacle::SetComeAnimation() {
    if (IsCalled()) return;
    // Rooted, it can't walk in.
    if (enemyComeAnimation != EnemyComeAnimation::DefaultIdle) enemyComeAnimation = EnemyComeAnimation::ComeAnimation;
    Enemy::SetComeAnimation();
}

// ---- called by the great plant

void Tentacle::AttackCall() {
    isAttackCall = true;
    SetColor(hideColor);
    ChoseNextAttack();
    LookTarget();
    ChangeState(StateType::Attack);
}

void Tentacle::CatchCall(const Ref<Nokanvi>& boss) {
    isCatchCall = true;
    SetColor(normalColor);
    nokanvi = boss;
    Rotate({target->object().position().x - object().position().x, 0, 0});
    ChangeState(StateType::Catch);
}

// ---- being hit

bool Tentacle::GetIsCanReceive(const AttackParam& attackParam) {
    return !IsCalled() && Enemy::GetIsCanReceive(attackParam);
}

void Tentacle::GetHurtAnimation(const AttackParam& attackParam) {
    CurHurtType = attackParam.hurtType == HurtType::None ? HurtType::None : HurtType::NormalHurt;
}

// ---- moods; those that were called have none

void Tentacle::SetProvokeWhenDead(bool isHeroDead) {
    if (!IsCalled()) Enemy::SetProvokeWhenDead(isHeroDead);
}

void Tentacle::SetEnemyProvocative() {
    if (!IsCalled()) Enemy::SetEnemyProvocative();
}

/// It can't keep away from a dog that holds the hero, so it cheers.
void Tentacle::SetAwayWhenBite(bool isBite) {
    if (IsCalled()) return;
    isPlayerBite = isBite;
    const bool isBusy = curStateType == StateType::Provoke || curStateType == StateType::Bite;
    if (isBite && !isBusy && isBorned && !isComeIdle && IsAlive()) ChangeState(StateType::Provoke);
}
