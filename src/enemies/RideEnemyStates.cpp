#include "enemies/RideEnemyStates.h"

#include "engine/World.h"
#include "stage/CameraManager.h"

#include <cmath>

static const RegisteredBehaviour<FindTargetTuJi, FindTargetAfter, DownWalkAfter, IdleAfter, AttackAfter, HurtAfter,
                                 FindTargetFly, FlyFly, AttackFly>
    registeredRideEnemyStates;

static constexpr float AtPlace = 0.2F;

static float pictureSpeed() { return CameraManager::Instance->flyShootSpeed; }
static Vec3 placeOf(const Enemy& enemy) {
    return CameraManager::Instance->GetTargetPos(enemy.object(), enemy.targetPos);
}

// ---------------------------------------------------------------- on the ground

void FindTargetTuJi::Enter(const StateInfo&) {
    StateEnter();
    LookToward(placeOf(enemy()).z);
}

void FindTargetTuJi::Frame(const StateInfo&) {
    const float z = placeOf(enemy()).z;
    if (IsNear(z)) {
        enemy().LookTarget();
        return ReachTarget();
    }
    LookToward(z);
    Go(speed * pictureSpeed());
}

void IdleAfter::Frame(const StateInfo&) {
    self().KeepPace(speed);
    enemy().SetAttack();
}

// ---------------------------------------------------------------- in the air

void FindTargetFly::Enter(const StateInfo&) {
    self().isGravity = false;
    isReachHeight = false;
    LookToward(self().target->object().position().z);
}

void FindTargetFly::Frame(const StateInfo&) {
    const Vec3 place = placeOf(self()), at = body().position();
    if (!isReachHeight) {
        self().DomoveY(at.y > place.y ? -ySpeed : ySpeed);
        self().KeepPace();
        isReachHeight = std::abs(at.y - place.y) <= AtPlace;
        return;
    }
    LookToward(place.z);
    Go(pictureSpeed() * zSpeed);
    if (!IsNear(place.z)) return;
    self().isReachTarget = true;
    LookToward(self().target->object().position().z);
    self().SetStayTime(self().stayTargetTime);
    self().targetY = at.y;
    self().ChangeState(State::Fly);
}

void FlyFly::Enter(const StateInfo&) {
    isCountLiftTime = false;
    self().isGravity = false;
    SetIsUp();
}

void FlyFly::SetIsUp() { isUp = std::abs(body().position().y - self().targetY) <= AtPlace; }

void FlyFly::Frame(const StateInfo&) {
    constexpr float AttackTime = 3;
    LookToward(self().target->object().position().z, AtPlace);
    if (self().isCanMove) {
        if (!std::exchange(isCountLiftTime, true)) curLiftTime = 0;
        self().DomoveY(isUp ? -ySpeed : ySpeed);
    }
    if (!isCountLiftTime) return;
    curLiftTime += frameStep();
    if (curLiftTime < self().liftTime) return;
    isCountLiftTime = false;
    self().SetStayTime(isUp ? AttackTime : self().stayTargetTime);
    SetIsUp();
    if (!isUp && !HasNobodyToFight()) self().ChangeState(State::Attack);
}
