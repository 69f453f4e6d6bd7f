#include "monsters/VelaTrosk.h"

#include "combat/Player.h"
#include "engine/World.h"
#include "engine/physics/Physics.h"
#include "foundation/ConstData.h"

#include <algorithm>
#include <cmath>

static const Registered<VelaTrosk> registeredVelaTrosk;
static const RegisteredBehaviour<MoveVelaTrosk, JumpVelaTrosk, DefenseVelaTrosk, FlyVelaTrosk, FlyDownVelaTrosk,
                                 DownDizzinessVelaTrosk, DownDizzinessOverVelaTrosk, HurtVelaTrosk>
    registeredVelaTroskStates;

static constexpr int FirstInAir = 2;           ///< her attacks and skills from here on belong to the air
static constexpr float EnoughOfItsLife = 0.2F; ///< until she takes off or falls

static bool isHeroInQte() { return Player::Instance->stateType == PlayerStateType::QTE; }
static VelaTrosk& velaTrosk(Enemy& enemy) { return dynamic_cast<VelaTrosk&>(enemy); }

void VelaTrosk::SubInit() {
    isCanSetFly = false;
    curGroundDamage = 0;
    endFlyTime = 0;
}

int VelaTrosk::DrawAttack() {
    return isGravity ? world().random.whole(0, std::max(0, static_cast<int>(attacks.size()) - 2)) : FirstInAir;
}

int VelaTrosk::DrawSkill() {
    return isGravity ? world().random.whole(0, 1)
                     : world().random.whole(FirstInAir, static_cast<int>(skills.size()) - 1);
}

/// In the air she faces the viewer, so the road lies beside her.
void VelaTrosk::IsColliderWall() {
    if (curStateType != StateType::Fly) return StandardBoss::IsColliderWall();
    colliderTF = nullptr;
    for (const Vec3 way : {object().right(), -object().right()})
        if (const auto wall = world().physics->ray(groundPoint->position() + Up * 0.3F, way,
                                                   characterControllerRadius + 0.2F, ConstData::GroundLayerMask))
            colliderTF = wall->object;
    isCollideWall = static_cast<bool>(colliderTF);
}

// ---- being hit

void VelaTrosk::GetDefense(const AttackParam& attackParam) {
    StandardBoss::GetDefense(attackParam);
    isDefense = isDefense && curStateType != StateType::DownDizziness;
}

bool VelaTrosk::GetIsCanShowHurt(const AttackParam& attackParam) {
    if (!isHeroInQte()) curGroundDamage += hurtNum;
    isCanSetFly |= static_cast<float>(curGroundDamage) >= HP * EnoughOfItsLife;
    if (!isCanSetFly || isGravity) return StandardBoss::GetIsCanShowHurt(attackParam);
    isCanSetFly = false;
    ChangeState(StateType::HurtDown);
    return false;
}

bool VelaTrosk::GetIsCanSetHurtAnimation(const AttackParam& attackParam) {
    return (curStateType != StateType::DownDizziness || curHp <= 0) &&
           StandardBoss::GetIsCanSetHurtAnimation(attackParam);
}

void VelaTrosk::GetHurtAnimation(const AttackParam& attackParam) {
    StandardBoss::GetHurtAnimation(attackParam);
    if (CurHurtType == HurtType::None) return;
    if (!isGravity)
        CurHurtType = HurtType::InFlyHurt;
    else if (CurHurtType == HurtType::RotHurt)
        CurHurtType = HurtType::FlyHurt;
}

bool VelaTrosk::GetIsCanBeAdsorption() {
    return isGravity && curStateType != StateType::DownDizziness && StandardBoss::GetIsCanBeAdsorption();
}

bool VelaTrosk::GetIsCanBeGrab() {
    return isGravity && !IsBusy() && curStateType != StateType::DownDizziness && StandardBoss::GetIsCanBeGrab();
}

// ---- up

bool VelaTrosk::IsTakingOff() const { return isCanSetFly && !isHeroInQte(); }

void VelaTrosk::TakeOff() {
    isCanSetFly = false;
    curGroundDamage = 0;
    endFlyTime = gameTime() + flyTime;
    ChangeState(StateType::Fly);
}

void MoveVelaTrosk::StateEnter() {
    maxAnimatorSpeed = 1;
    if (!enemy().isGravity)
        enemy().ChangeState(State::Fly); // she grew angry up there
    else if (velaTrosk(enemy()).IsTakingOff())
        enemy().ChangeState(State::Jump);
}

void DefenseVelaTrosk::AfterDefense() {
    if (enemy().curHp > 0 && velaTrosk(enemy()).isCanSetFly)
        enemy().ChangeState(State::Jump);
    else
        DefenseNormalBoss::AfterDefense();
}

void JumpVelaTrosk::StateEnter() {
    if (!velaTrosk(enemy()).isCanSetFly) JumpNormalEnemy::StateEnter();
}

void JumpVelaTrosk::StateUpdate(const StateInfo& playing) {
    constexpr float NearTop = 1;
    if (!velaTrosk(enemy()).isCanSetFly)
        JumpNormalEnemy::StateUpdate(playing);
    else if (enemy().curSpeedY <= NearTop)
        velaTrosk(enemy()).TakeOff();
}

// ---- in the air

void FlyVelaTrosk::Enter(const StateInfo&) {
    isPreAttack = enemy().curStateType == State::Attack;
    ignoreTime = constIgnoreTime;
    isIgnore = false;
    enemy().isGravity = false;
    if (!isPreAttack) enemy().Rotate(Right);
    enemy().ChoseNextAttack();
    enemy().ChoseNextSkill();
}

void FlyVelaTrosk::Frame(const StateInfo&) {
    using MoveMode = Enemy::MoveMode;
    if (IsResting()) return;
    if (isPreAttack) {
        enemy().DomoveY(2 * ySpeed);
        isPreAttack = body().position().y < maxY + BoardHeight();
        if (!isPreAttack) enemy().Rotate(Right);
        return;
    }
    if (!isIgnore && enemy().isCollideWall) {
        enemy().moveMode = body().position().z < enemy().colliderTF->position().z ? MoveMode::Left : MoveMode::Right;
        isIgnore = true;
        ignoreTime = constIgnoreTime;
    }
    if (isIgnore) {
        enemy().Strafe(enemy().moveMode == MoveMode::Left ? enemy().walkSpeed : -enemy().walkSpeed);
        ignoreTime -= static_cast<float>(frameTime());
        if (ignoreTime <= 0) isIgnore = enemy().isRetreat = false;
        return;
    }
    if (!enemy().IsOnSameBoard(enemy().target->curGroundBoard)) {
        if (ClimbToBoard(minY)) return;
        SetMoveSpeed();
        return enemy().Strafe(enemy().moveSpeed);
    }
    ChooseDirection();
    SetMoveSpeed();
    if (enemy().moveMode == MoveMode::Stop) return Bob(BoardHeight() + minY, BoardHeight() + maxY);
    enemy().Strafe(enemy().moveSpeed);
    if (!SetAttack()) enemy().SetSkill();
}

/// She faces the viewer: her right is the picture's left.
void FlyVelaTrosk::SetMoveSpeed() {
    if (enemy().moveMode == Enemy::MoveMode::Stop) return;
    const bool isFar = std::abs(enemy().DistanceToPlayer) > enemy().maxSearchTargetDistance;
    const float speed = isFar ? enemy().runSpeed : enemy().walkSpeed;
    enemy().moveSpeed = enemy().moveMode == Enemy::MoveMode::Left ? speed : -speed;
}

bool FlyVelaTrosk::SetAttack() {
    constexpr float TooNear = 2;
    const float distance = std::abs(enemy().DistanceToPlayer);
    if (distance > enemy().attackRadius || distance < TooNear || !enemy().AttackCDjudge()) return false;
    enemy().ChangeState(State::Attack);
    return true;
}

// ---- down again

void VelaTrosk::UpdateSub() {
    if (gameTime() >= endFlyTime && !isHeroInQte() && !isGravity && curStateType == StateType::Fly)
        ChangeState(StateType::FlyDown);
}

void FlyDownVelaTrosk::Enter(const StateInfo&) {
    enemy().isGravity = true;
    velaTrosk(enemy()).curGroundDamage = 0;
    enemy().ChoseNextAttack();
    enemy().ChoseNextSkill();
}

void FlyDownVelaTrosk::Frame(const StateInfo&) {
    if (!enemy().isGround) return;
    enemy().LookTarget(); // no longer at the viewer
    enemy().ChangeState(isHurtDown ? State::DownDizziness : State::Move);
}

void DownDizzinessVelaTrosk::Enter(const StateInfo&) {
    boss()->isCanCheckQteHp = boss()->isCanCheckAngerHp = false;
    endDizzinessTm = gameTime() + downDizzinessTm;
}

void DownDizzinessVelaTrosk::Frame(const StateInfo&) {
    if (gameTime() > endDizzinessTm) enemy().ChangeState(State::DownDizzinessOver);
}

void DownDizzinessVelaTrosk::Leave(const StateInfo&) {
    boss()->isCanCheckQteHp = boss()->isCanCheckAngerHp = boss()->isCanCheckWeakTm = true;
}

void HurtVelaTrosk::AfterHurt() {
    if (enemy().isGravity)
        HurtNormalEnemy::AfterHurt();
    else
        enemy().ChangeState(enemy().curHp <= 0 ? State::Dead : State::Fly);
}
