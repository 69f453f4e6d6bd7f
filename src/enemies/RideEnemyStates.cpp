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
    static_cast<RideEnemy&>(enemy()).KeepPace(speed);
    enemy().SetAttack();
}

// ---------------------------------------------------------------- in the air

void FindTargetFly::Enter(const StateInfo&) {
    flyer().isGravity = false;
    isReachHeight = false;
    LookToward(flyer().target->object().position().z);
}

void FindTargetFly::Frame(const StateInfo&) {
    const Vec3 place = placeOf(flyer()), at = body().position();
    if (!isReachHeight) {
        flyer().DomoveY(at.y > place.y ? -ySpeed : ySpeed);
        flyer().KeepPace();
        isReachHeight = std::abs(at.y - place.y) <= AtPlace;
        return;
    }
    LookToward(place.z);
    Go(pictureSpeed() * zSpeed);
    if (!IsNear(place.z)) return;
    flyer().isReachTarget = true;
    LookToward(flyer().target->object().position().z);
    flyer().SetStayTime(flyer().stayTargetTime);
    flyer().targetY = at.y;
    flyer().ChangeState(State::Fly);
}

void FlyFly::Enter(const StateInfo&) {
    isCountLiftTime = false;
    flyer().isGravity = false;
    SetIsUp();
}

void FlyFly::SetIsUp() { isUp = std::abs(body().position().y - flyer().targetY) <= AtPlace; }

void FlyFly::Frame(const StateInfo&) {
    constexpr float AttackTime = 3;
    LookToward(flyer().target->object().position().z, AtPlace);
    if (flyer().isCanMove) {
        if (!std::exchange(isCountLiftTime, true)) curLiftTime = 0;
        flyer().DomoveY(isUp ? -ySpeed : ySpeed);
    }
    if (!isCountLiftTime) return;
    curLiftTime += static_cast<float>(frameTime());
    if (curLiftTime < flyer().liftTime) return;
    isCountLiftTime = false;
    flyer().SetStayTime(isUp ? AttackTime : flyer().stayTargetTime);
    SetIsUp();
    if (!isUp) flyer().ChangeState(State::Attack);
}
