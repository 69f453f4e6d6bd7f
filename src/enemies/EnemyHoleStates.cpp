#include "enemies/EnemyHoleStates.h"

#include "combat/BlackHole.h"

#include <cmath>

static const RegisteredBehaviour<HoldoutNormalEnemy, FollowNormalEnemy> registeredEnemyHoleStates;

void HoldoutNormalEnemy::Frame(const StateInfo&) {
    const float way = enemy().blackHole->object().position().z - body().position().z;
    const float distance = std::abs(way);
    if (distance <= enemy().holeRadius) {
        enemy().Rotate(Forward * way);
        body().setPosition(enemy().blackHole->MiddleCenterTF->position());
        enemy().attractSpeedRate = 0;
        return enemy().ChangeState(State::Follow);
    }
    enemy().attractSpeedRate = distance >= enemy().attractRadius ? 0 : enemy().attractRadius / (2 * distance);
    enemy().moveSpeed = enemy().walkSpeed * enemy().attractSpeedRate * -0.5F;
    enemy().DoMove(enemy().moveSpeed);
}

void FollowNormalEnemy::Frame(const StateInfo&) {
    const SceneObject& middle = *enemy().blackHole->MiddleCenterTF;
    body().setPose(middle.position(), middle.rotation());
}
