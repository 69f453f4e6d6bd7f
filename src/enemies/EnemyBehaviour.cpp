#include "enemies/EnemyBehaviour.h"

#include <cmath>

void EnemyBehaviour::onEnter(Animator&, const StateInfo& playing) {
    if (!target) target = object().inParents<Enemy>();
    if (target) Enter(playing); // else it is a body that is only to be looked at
}

void EnemyBehaviour::onFrame(Animator& animator, const StateInfo& playing) {
    if (!target) return onEnter(animator, playing);
    if (IsInState()) Frame(playing);
}

void EnemyBehaviour::onExit(Animator&, const StateInfo& playing) {
    if (target) Leave(playing);
}

Boss* EnemyBehaviour::boss() const {
    return target->roleBaseType == RoleBaseType::Boss ? dynamic_cast<Boss*>(target.get()) : nullptr;
}

bool EnemyBehaviour::ToHpChange() {
    Boss* one = boss();
    if (!one || !one->isChangePattern) return false;
    one->ChangeState(State::HpChange);
    one->isChangePattern = false;
    return true;
}

bool EnemyBehaviour::IsChangingPattern() { return ToHpChange() || (boss() && enemy().curStateType == State::HpChange); }

void EnemyBehaviour::LookAlongRoad(bool right) { enemy().Rotate(right ? Forward : -Forward); }

void EnemyBehaviour::LookToward(float z, float least) {
    const float way = z - body().position().z;
    if (std::abs(way) >= least) LookAlongRoad(way >= 0);
}

bool EnemyBehaviour::IsNear(float z) const {
    constexpr float Near = 0.2F;
    return std::abs(z - body().position().z) <= Near;
}

void EnemyBehaviour::Go(float speed) {
    enemy().moveSpeed = speed;
    enemy().DoMove(speed);
}

void EnemyBehaviour::LookAwayFrom(const SceneObject& thing) {
    LookAlongRoad(body().position().z >= thing.position().z);
}

void EnemyBehaviour::Retreat() {
    enemy().backTime = enemy().backStateTime;
    enemy().ChangeState(State::Back);
}

bool EnemyBehaviour::RetreatWhenTooClose() {
    if (std::abs(enemy().DistanceToPlayer) >= enemy().mutexDistance) return false;
    Retreat();
    return true;
}

void EnemyBehaviour::ToMoveOrTrack() { enemy().ChangeState(enemy().isBorned ? State::Move : State::MoveToTrack); }
