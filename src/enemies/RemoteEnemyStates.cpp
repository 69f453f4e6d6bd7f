#include "enemies/RemoteEnemyStates.h"

#include "engine/World.h"
#include "stage/LevelManger.h"

#include <cmath>

static const RegisteredBehaviour<MoveRemoteEnemy, AttackRemoteEnemy, SkillRemoteEnemy, ProvokeRemoteEnemy,
                                 ProvocativeRemoteEnemy, AdsorptionRemoteEnemy, DownRemoteEnemy, ToFormationRemoteEnemy,
                                 ClimbStartRemoteEnemy, ClimbRemoteEnemy, ClimbOverRemoteEnemy, IdleBottomRemoteEnemy,
                                 IdleAboveRemoteEnemy, MoveBottomRemoteEnemy, BackBottomRemoteEnemy,
                                 HurtBottomRemoteEnemy, SpreadRemoteEnemy>
    registeredRemoteEnemyStates;

// ---------------------------------------------------------------- alone

void MoveRemoteEnemy::StateEnter() {
    MoveNormalEnemy::StateEnter();
    isIgnoreOver = false;
    remote().RegisterToMgr();
}

bool MoveRemoteEnemy::IgnoreAction() {
    constexpr float HeroIsNear = 3, RunOnTime = 0.2F;
    if (isIgnoreOver) {
        SetForward(2);
        Go(enemy().runSpeed);
    } else {
        enemy().moveMode = Enemy::MoveMode::Stop;
        SetForward(0);
        if (std::abs(enemy().DistanceToPlayer) < HeroIsNear) {
            ignoreTime = 0;
            enemy().ChangeState(State::Escape);
            return true;
        }
        if (enemy().SetSkill() || enemy().SetAttack()) return true;
    }
    ignoreTime -= static_cast<float>(frameTime());
    if (ignoreTime > 0) return true;
    isIgnoreOver = isIgnore = !isIgnoreOver;
    if (isIgnore) ignoreTime = RunOnTime;
    return true;
}

void AdsorptionRemoteEnemy::StateEnter() {
    if (remote().isFormation && remote().index == 0) RemoteEnemyManager::mInstance->OverFormation(0);
}

// ---------------------------------------------------------------- a tower comes about

void DownRemoteEnemy::Enter(const StateInfo&) {
    const auto place = static_cast<std::size_t>(remote().index);
    const float goal = remote().bornPos.y + remote().formationYs.at(place);
    speedY = -std::abs(body().position().y - goal) / totalTms.at(place);
    costTm = 0;
    if (place > 0) remote().isGravity = false;
    remote().Mark(remote().isClimbing);
}

void DownRemoteEnemy::Frame(const StateInfo&) {
    if (remote().index == 0) {
        if (!remote().isGround) return;
        remote().isReachTarget = remote().isFormation = remote().isIdleBottom = true;
        return remote().ChangeState(State::IdleBottom);
    }
    if (costTm >= totalTms.at(remote().index)) {
        remote().SetRemoteParent();
        return remote().ChangeState(State::IdleAbove);
    }
    costTm += static_cast<float>(frameTime());
    remote().DomoveY(speedY);
    const Vec3 below = RemoteEnemyManager::mInstance->bottom->object().position(); // it may walk already
    body().setPosition({below.x, body().position().y, below.z});
}

void ToFormationRemoteEnemy::LookAtPartner() {
    constexpr double RotateCD = 1;
    rotateTm = gameTime() + RotateCD;
    LookAlongRoad(remote().formationTarget->object().position().z > body().position().z);
}

void ToFormationRemoteEnemy::Enter(const StateInfo&) {
    remote().targetBoard = nullptr;
    remote().targetPath = nullptr;
    LookAtPartner();
}

void ToFormationRemoteEnemy::Frame(const StateInfo&) {
    if (!IsNear(remote().formationTarget->object().position().z)) {
        if (gameTime() >= rotateTm) LookAtPartner();
        return Go(remote().runSpeed);
    }
    if (remote().index > 0) {
        remote().ChangeState(State::ClimbStart);
        return remote().Mark(remote().isClimbing, {State::ClimbStart, State::Climb, State::ClimbOver});
    }
    remote().isReachTarget = remote().isFormation = remote().isIdleBottom = true;
    remote().ChangeState(State::IdleBottom);
}

void ClimbStartRemoteEnemy::Frame(const StateInfo& playing) {
    if (playing.time >= 1) remote().ChangeState(State::Climb);
}

void ClimbRemoteEnemy::Enter(const StateInfo&) {
    remote().isGravity = false;
    totalTm = remote().formationYs.at(remote().index) / climbSpeed;
    costTm = 0;
    const float way = remote().formationTarget->object().position().z - body().position().z;
    speedZ = way / totalTm * (remote().IsLookRight() ? 1.0F : -1.0F);
}

void ClimbRemoteEnemy::Frame(const StateInfo&) {
    if (costTm >= totalTm) return remote().ChangeState(State::ClimbOver);
    costTm += static_cast<float>(frameTime());
    remote().DomoveY(climbSpeed);
    remote().DoMove(speedZ, false);
}

void ClimbOverRemoteEnemy::Frame(const StateInfo& playing) {
    if (playing.time < 1) return;
    remote().SetRemoteParent();
    remote().ChangeState(State::IdleAbove);
}

// ---------------------------------------------------------------- a tower stands

void IdleAboveRemoteEnemy::Enter(const StateInfo&) {
    remote().isBorned = true;
    body().setLocalRotation(NoRotation); // it turns with the one below
}

void MoveBottomRemoteEnemy::StateEnter() {
    MoveNormalEnemy::StateEnter();
    remote().isIdleBottom = false;
}

bool MoveBottomRemoteEnemy::StopWandering() {
    remote().moveMode = Enemy::MoveMode::Stop;
    if (remote().curProvocativeTime > 0) return true;
    remote().curProvocativeTime = remote().provocativeCD;
    if (world().random.real(0, 1) >= provocativeRate) return true;
    remote().ChangeState(State::Provocative);
    LevelManger::Instance->SetEnemyProvocative();
    return false;
}

void MoveBottomRemoteEnemy::GoAway() {
    remote().backTime = remote().backStateTime;
    remote().ChangeState(State::BackBottom);
}

void HurtBottomRemoteEnemy::AfterHurt() {
    if (!remote().isGround) return;
    if (!remote().DiesNow()) remote().SetBack();
}

void SpreadRemoteEnemy::Frame(const StateInfo&) {
    if (remote().isGround) remote().ChangeState(State::Back);
}
