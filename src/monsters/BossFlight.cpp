#include "monsters/BossFlight.h"

#include "stage/GroundBoard.h"

#include <cmath>

static const RegisteredBehaviour<AttackVelaTrosk, SkillVelaTrosk, WakeUpVelaTrosk> registeredBossFlight;

bool BossFlight::StopWandering() {
    enemy().moveMode = Enemy::MoveMode::Stop;
    speedY = ySpeed;
    return true;
}

void BossFlight::Act() {
    if (enemy().moveMode != Enemy::MoveMode::Stop) enemy().DoMove(enemy().moveSpeed);
    if (!enemy().SetAttack()) enemy().SetSkill();
}

void BossFlight::Bob(float lowest, float highest) {
    const float height = body().position().y;
    if (height >= highest)
        speedY = -ySpeed;
    else if (height <= lowest)
        speedY = ySpeed;
    enemy().DomoveY(speedY);
}

float BossFlight::BoardHeight() const { return enemy().curGroundBoard ? enemy().curGroundBoard->pointLeft.y : 0; }

bool BossFlight::ClimbToBoard(float height) const {
    constexpr float Near = 2;
    enemy().FindNextBoard(enemy().target->curGroundBoard);
    const Ref<GroundBoard> next = enemy().targetBoard;
    if (!next || body().position().y - next->pointLeft.y >= height) return false;
    const float z = body().position().z;
    const float away = next->index > enemy().curGroundBoard->index ? next->pointLeft.z - z : z - next->pointRight.z;
    if (away > Near) return false;
    enemy().DomoveY(ySpeed);
    return true;
}

void WakeUpVelaTrosk::AfterWakeUp() {
    const bool isCalm = !enemy().isEscape && !enemy().isFear && enemy().curHp > 0;
    if (!isCalm || !enemy().StrikeBack(setAttackOrSkillRate, setAttackRate)) WakeUpNormalEnemy::AfterWakeUp();
}
