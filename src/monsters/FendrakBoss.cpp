#include "monsters/FendrakBoss.h"

#include "combat/Player.h"
#include "engine/World.h"

#include <algorithm>
#include <cmath>

static const Registered<FendrakBoss> registeredFendrakBoss;
static const RegisteredBehaviour<MoveFendrakBoss, JumpFendrak, DefenseFendrak, AttackFendrak, SkillFendrak,
                                 WakeUpFendrak, FlyFendrak, FlyAttackFendrak, FlyDownFendrak>
    registeredFendrakStates;

static constexpr int Stoop = 2;                  ///< the attack that belongs to the air
static constexpr float EnoughOnTheGround = 0.2F; ///< share of its life

static FendrakBoss& fendrak(Enemy& enemy) { return dynamic_cast<FendrakBoss&>(enemy); }

void FendrakBoss::InitData() {
    isCanSetFly = false;
    curGroundDamage = 0;
}

int FendrakBoss::DrawAttack() {
    return isGravity ? world().random.whole(0, std::max(0, static_cast<int>(attacks.size()) - 2)) : Stoop;
}

bool FendrakBoss::GetIsCanShowHurt(const AttackParam& attackParam) {
    if (isGravity) curGroundDamage += hurtNum;
    isCanSetFly |= static_cast<float>(curGroundDamage) >= HP * EnoughOnTheGround;
    return Enemy::GetIsCanShowHurt(attackParam);
}

bool FendrakBoss::GetIsCanBeAdsorption() {
    return isBorned && curHp > 0 && curStateType != StateType::Attack && curStateType != StateType::Skill &&
           IsOnSameBoard(target->curGroundBoard) && !isGuiding;
}

bool FendrakBoss::isNameWithCurStateStype() {
    return curStateType == StateType::FlyAttack ? animaInfo.is("FlyAttack") : Enemy::isNameWithCurStateStype();
}

// ---- up

void MoveFendrakBoss::StateEnter() {
    maxAnimatorSpeed = 1;
    if (fendrak(enemy()).isCanSetFly) enemy().ChangeState(State::Jump);
}

void DefenseFendrak::AfterDefense() {
    if (enemy().curHp > 0 && fendrak(enemy()).isCanSetFly)
        enemy().ChangeState(State::Jump);
    else
        DefenseNormalBoss::AfterDefense();
}

void JumpFendrak::StateEnter() {
    if (!fendrak(enemy()).isCanSetFly) JumpNormalEnemy::StateEnter();
}

void JumpFendrak::StateUpdate(const StateInfo& playing) {
    constexpr float NearTop = 1;
    if (!fendrak(enemy()).isCanSetFly) return JumpNormalEnemy::StateUpdate(playing);
    if (enemy().curSpeedY > NearTop) return;
    fendrak(enemy()).InitData();
    enemy().ChangeState(State::Fly);
}

// ---- in the air

void FlyFendrak::Enter(const StateInfo&) {
    isPreAttack = enemy().curStateType == State::FlyAttack;
    isIgnore = false;
    flyTime = 15;
    enemy().isGravity = false;
    enemy().ChoseNextAttack();
    enemy().ChoseNextSkill();
}

void FlyFendrak::Frame(const StateInfo&) {
    constexpr float ClimbTo = 3, Lowest = 0.3F, Highest = 4.5F; // in the world
    using MoveMode = Enemy::MoveMode;
    flyTime -= static_cast<float>(frameTime());
    if (flyTime <= 0) return enemy().ChangeState(State::FlyDown);
    if (isPreAttack) {
        enemy().DomoveY(2 * ySpeed);
        isPreAttack = body().position().y < ClimbTo;
        return;
    }
    if (enemy().isCollideWall) FlyFromWall();
    if (isIgnore) {
        Go(enemy().walkSpeed);
        ignoreTime -= static_cast<float>(frameTime());
        if (ignoreTime <= 0) isIgnore = enemy().isRetreat = false;
        return;
    }

    enemy().SetRotationToTarget();
    ChooseDirection();
    if (enemy().moveMode == MoveMode::Stop) return Bob(Lowest, Highest);
    if (enemy().moveMode == (enemy().DistanceToPlayer > 0 ? MoveMode::Right : MoveMode::Left)) {
        TurnAway();
    } else {
        const bool isFar = std::abs(enemy().DistanceToPlayer) > enemy().maxSearchTargetDistance;
        enemy().moveSpeed = isFar ? enemy().runSpeed : enemy().walkSpeed;
    }
    enemy().DoMove(enemy().moveSpeed);
    if (!SetAttack()) enemy().SetSkill();
}

/// Toward the farther door.
void FlyFendrak::FlyFromWall() {
    const float z = body().position().z;
    const bool isLeftFarther = z - enemy().doorTFs.at(0)->position().z > enemy().doorTFs.at(1)->position().z - z;
    enemy().moveMode = isLeftFarther ? Enemy::MoveMode::Left : Enemy::MoveMode::Right;
    TurnAway();
}

void FlyFendrak::TurnAway() {
    constexpr float Seconds = 4;
    LookAlongRoad(enemy().moveMode == Enemy::MoveMode::Right);
    isIgnore = true;
    ignoreTime = Seconds;
}

bool FlyFendrak::SetAttack() {
    if (std::abs(enemy().DistanceToPlayer) > enemy().attackRadius || !enemy().AttackCDjudge() ||
        !enemy().IsOnSameBoard(enemy().target->curGroundBoard))
        return false;
    enemy().ChangeState(State::FlyAttack);
    return true;
}

void FlyAttackFendrak::Enter(const StateInfo&) {
    animator().set("StateI", 0); // or the way back up would lead here again
    enemy().LookTarget();
    const Vec3 way = enemy().target->object().position() - body().position();
    speedY = way.y;
    speedZ = std::abs(way.z);
    attack = enemy().attacks.at(Stoop);
    attack->object().show();
}

void FlyAttackFendrak::Frame(const StateInfo& playing) {
    constexpr double End = 0.8;
    animator().speed = attack->SkillAnimSpeed.at(playing.time);
    if (playing.time <= End) {
        enemy().DomoveY(speedY);
        enemy().DoMove(speedZ);
    }
    if (playing.time >= 1) enemy().ChangeState(State::Fly);
}

void FlyAttackFendrak::Leave(const StateInfo&) {
    animator().speed = 1;
    attack->object().hide();
}

// ---- down again

void FlyDownFendrak::Enter(const StateInfo&) {
    enemy().isGravity = true;
    fendrak(enemy()).curGroundDamage = 0;
    enemy().ChoseNextAttack();
    enemy().ChoseNextSkill();
}
