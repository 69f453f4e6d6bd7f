#include "enemies/AfterEnemyStates.h"

#include "engine/World.h"
#include "foundation/Tool.h"
#include "stage/CameraManager.h"
#include "stage/LevelManger.h"

#include <cmath>

static const RegisteredBehaviour<DownAfterEnemy, DownWalkAfterEnemy, DownUpAfterEnemy, MoveAfterEnemy, HurtAfterEnemy,
                                 WakeUpAfterEnemy>
    registeredAfterEnemyStates;

// ---------------------------------------------------------------- Down

void DownAfterEnemy::Enter(const StateInfo&) {
    after().isBorned = true;
    Tool::SetPositionX(body(), after().target->object().position().x);
    after().LookTarget();
}

void DownAfterEnemy::Frame(const StateInfo& playing) {
    Go(CameraManager::Instance->ScrollSpeed());
    if (playing.time >= 1) after().ChangeState(State::DownWalk);
}

// ---------------------------------------------------------------- DownWalk

void DownWalkAfterEnemy::Enter(const StateInfo&) {
    after().Mark(after().isDownState);
    if (!after().isFormation) isAfterSkill = world().random.whole(0, 9) < 5;
    if (after().downWalkEffect) after().downWalkEffect->show();
    ChooseTargetPoint();
}

void DownWalkAfterEnemy::Leave(const StateInfo&) {
    if (after().downWalkEffect) after().downWalkEffect->hide();
    if (after().isFormation) after().UnRegister();
}

void DownWalkAfterEnemy::Frame(const StateInfo&) {
    constexpr float Fast = 2, HeroMoved = 2;
    if (after().isPlayerDead || after().isPlayerBite) return;
    if (after().isCollideWall) return RiseFromWall();

    const float hero = after().target->object().position().z;
    if (after().HasPlace()) {
        if (!after().isReachTarget) after().isReachTarget = GlideTo(*after().formationTarget, Fast);
    } else if (isAfterSkill) {
        if (std::abs(hero - lastPlayerZ) >= HeroMoved) ChooseTargetPoint();
        if (GlideTo(targetPoint, 1)) after().ChangeState(State::Skill);
    } else if (std::abs(after().DistanceToPlayer) <= after().maxSearchTargetDistance) {
        after().ChangeState(State::DownUp);
    } else {
        GlideTo(hero, 1);
    }
}

void DownWalkAfterEnemy::RiseFromWall() {
    const auto& doors = after().doorTFs;
    const float z = body().position().z;
    const bool isAtRight =
        doors.size() >= 2 && std::abs(z - doors[1]->position().z) < std::abs(z - doors[0]->position().z);
    LookAlongRoad(!isAtRight);
    after().moveMode = isAtRight ? Enemy::MoveMode::Left : Enemy::MoveMode::Right;
    after().ChangeState(State::DownUp);
}

void DownWalkAfterEnemy::ChooseTargetPoint() {
    constexpr float Behind = 3, DoorMargin = 2, Inward = 6;
    const SceneObject& hero = after().target->object();
    lastPlayerZ = hero.position().z;
    targetPoint = lastPlayerZ + (hero.facesRight() ? -Behind : Behind);
    const auto& doors = LevelManger::Instance->doorTFs;
    if (doors.size() < 2) return;
    const float fromLeft = targetPoint - doors[0]->position().z, toRight = doors[1]->position().z - targetPoint;
    if (std::abs(fromLeft) <= std::abs(toRight) && fromLeft <= DoorMargin)
        targetPoint += Inward;
    else if (toRight <= DoorMargin)
        targetPoint -= Inward;
}

bool DownWalkAfterEnemy::GlideTo(float z, float speedRate) {
    if (!WalkTo(z, after().walkSpeed * speedRate)) return false;
    after().LookTarget();
    return true;
}

void DownUpAfterEnemy::Frame(const StateInfo& playing) {
    if (playing.time >= 1) after().ChangeState(State::Move);
}

// ---------------------------------------------------------------- on foot

bool MoveAfterEnemy::OutOfCameraAction() {
    after().ChangeState(State::Down);
    return false;
}

void HurtAfterEnemy::AfterHurt() {
    if (after().isFormation && after().isGround && after().IsAlive() && !HasFallen())
        after().ChangeState(State::Down);
    else
        HurtNormalEnemy::AfterHurt();
}

void WakeUpAfterEnemy::AfterWakeUp() {
    if (after().isFormation && after().IsAlive() && !after().isEscape && !after().isFear)
        after().ChangeState(State::Down);
    else
        WakeUpNormalEnemy::AfterWakeUp();
}
