#include "enemies/RemoteEnemyStates.h"

#include "engine/World.h"
#include "stage/LevelManger.h"

#include <cmath>

static const RegisteredBehaviour<MoveRemoteEnemy, AttackRemoteEnemy, SkillRemoteEnemy, AdsorptionRemoteEnemy,
                                 DownRemoteEnemy, ToFormationRemoteEnemy, ClimbStartRemoteEnemy, ClimbRemoteEnemy,
                                 ClimbOverRemoteEnemy, IdleBottomRemoteEnemy, IdleAboveRemoteEnemy,
                                 MoveBottomRemoteEnemy, BackBottomRemoteEnemy, HurtBottomRemoteEnemy, SpreadRemoteEnemy>
    registeredRemoteEnemyStates;

// ---------------------------------------------------------------- alone

void MoveRemoteEnemy::StateEnter() {
    isIgnoreOver = false;
    self().RegisterToMgr();
}

void MoveRemoteEnemy::IgnoreAction() {
    constexpr float HeroIsNear = 3, RunOnTime = 0.2F;
    if (isIgnoreOver) {
        SetForward(2);
        Go(enemy().runSpeed);
    } else {
        enemy().moveMode = Enemy::MoveMode::Stop;
        SetForward(0);
        if (std::abs(enemy().DistanceToPlayer) < HeroIsNear) {
            ignoreTime = 0;
            return enemy().ChangeState(State::Escape);
        }
        if (enemy().SetSkill() || enemy().SetAttack()) return;
    }
    ignoreTime -= frameStep();
    if (ignoreTime > 0) return;
    isIgnoreOver = isIgnore = !isIgnoreOver;
    if (isIgnore) ignoreTime = RunOnTime;
}

void AdsorptionRemoteEnemy::StateEnter() {
    if (self().isFormation && self().index == 0) RemoteEnemyManager::mInstance->OverFormation(0);
}

// ---------------------------------------------------------------- a tower comes about

void DownRemoteEnemy::Enter(const StateInfo&) {
    const auto place = static_cast<std::size_t>(self().index);
    const float goal = self().bornPos.y + self().formationYs.at(place);
    speedY = -std::abs(body().position().y - goal) / totalTms.at(place);
    costTm = 0;
    if (place > 0) self().isGravity = false;
}

void DownRemoteEnemy::Frame(const StateInfo&) {
    if (self().index == 0) {
        if (!self().isGround) return;
        self().isReachTarget = self().isFormation = self().isIdleBottom = true;
        return self().ChangeState(State::IdleBottom);
    }
    if (costTm >= totalTms.at(self().index)) {
        self().SetRemoteParent();
        return self().ChangeState(State::IdleAbove);
    }
    costTm += frameStep();
    self().DomoveY(speedY);
    const Vec3 below = RemoteEnemyManager::mInstance->bottom->object().position(); // it may walk already
    body().setPosition({below.x, body().position().y, below.z});
}

void ToFormationRemoteEnemy::LookAtPartner() {
    constexpr double RotateCD = 1;
    rotateTm = gameTime() + RotateCD;
    LookAlongRoad(self().formationTarget->object().position().z > body().position().z);
}

void ToFormationRemoteEnemy::Enter(const StateInfo&) {
    self().targetBoard = nullptr;
    self().targetPath = nullptr;
    LookAtPartner();
}

void ToFormationRemoteEnemy::Frame(const StateInfo&) {
    if (!IsNear(self().formationTarget->object().position().z)) {
        if (gameTime() >= rotateTm) LookAtPartner();
        return Go(self().runSpeed);
    }
    if (self().index > 0) {
        self().ChangeState(State::ClimbStart);
        return self().Mark(self().isClimbing, {State::ClimbStart, State::Climb, State::ClimbOver});
    }
    self().isReachTarget = self().isFormation = self().isIdleBottom = true;
    self().ChangeState(State::IdleBottom);
}

void ClimbStartRemoteEnemy::Frame(const StateInfo& playing) {
    if (playing.time >= 1) self().ChangeState(State::Climb);
}

void ClimbRemoteEnemy::Enter(const StateInfo&) {
    self().isGravity = false;
    totalTm = self().formationYs.at(self().index) / climbSpeed;
    costTm = 0;
    const float way = self().formationTarget->object().position().z - body().position().z;
    speedZ = way / totalTm * (self().IsLookRight() ? 1.0F : -1.0F);
}

void ClimbRemoteEnemy::Frame(const StateInfo&) {
    if (costTm >= totalTm) return self().ChangeState(State::ClimbOver);
    costTm += frameStep();
    self().DomoveY(climbSpeed);
    self().DoMove(speedZ, false);
}

void ClimbOverRemoteEnemy::Frame(const StateInfo& playing) {
    if (playing.time < 1) return;
    self().SetRemoteParent();
    self().ChangeState(State::IdleAbove);
}

// ---------------------------------------------------------------- a tower stands

void IdleAboveRemoteEnemy::Enter(const StateInfo&) {
    self().isBorned = true;
    body().setLocalRotation(NoRotation); // it turns with the one below
}

bool MoveBottomRemoteEnemy::StopWandering() {
    self().moveMode = Enemy::MoveMode::Stop;
    if (self().curProvocativeTime > 0) return true;
    self().curProvocativeTime = self().provocativeCD;
    if (world().random.real(0, 1) >= provocativeRate) return true;
    self().ChangeState(State::Provocative);
    LevelManger::Instance->SetEnemyProvocative();
    return false;
}

void MoveBottomRemoteEnemy::GoAway() {
    self().backTime = self().backStateTime;
    self().ChangeState(State::BackBottom);
}

void HurtBottomRemoteEnemy::AfterHurt() {
    if (!self().isGround) return;
    if (!self().DiesNow()) self().SetBack();
}

void SpreadRemoteEnemy::Frame(const StateInfo&) {
    if (self().isGround) self().ChangeState(State::Back);
}
