/// Which attack comes next, when, and what follows it.
#include "combat/Player.h"
#include "enemies/Enemy.h"
#include "engine/World.h"
#include "foundation/SoundManager.h"
#include "foundation/UIManager.h"
#include "hud/GamePanel.h"
#include "stage/GameManager.h"

static constexpr float Never = 100000; ///< the cool-down of one that has no attack or no skill

void Enemy::ChoseNextAttack() {
    curAttackCD = Never;
    if (attacks.empty()) return;
    CurAttack = DrawAttack();
    curAttackCD = attackCD;
    attackRadius = attacks[CurAttack]->skillRadius;
}

void Enemy::ChoseNextSkill() {
    curSkillCD = Never;
    if (skills.empty()) return;
    TakeSkill(DrawSkill());
}

void Enemy::TakeSkill(int which) {
    CurSkill = which;
    const NormalSkill& skill = *skills.at(which).MidSkill;
    curSkillCD = skill.skillCd;
    skillRadius = skill.skillRadius;
}

int Enemy::DrawAttack() { return world().random.whole(0, static_cast<int>(attacks.size()) - 1); }
int Enemy::DrawSkill() { return world().random.whole(0, static_cast<int>(skills.size()) - 1); }

/// Nobody strikes where a beaten hero lies.
static bool IsFightOn() { return !GameManager::Instance->IsFightOver(); }

bool Enemy::AttackCDjudge() {
    if (isIgnoreCd) curAttackCD = 0;
    return curAttackCD <= 0 && IsFightOn();
}

bool Enemy::SkillCDjudge() const { return curSkillCD <= 0 && IsFightOn(); }

/// In reach and in front, and nobody reaches from one board over to another.
bool Enemy::IsReaching(float radius) const {
    if (radius <= std::abs(DistanceToPlayer)) return false;
    return judgeAttackDirect() && (!IsBoundToBoard() || IsOnSameBoard(target->curGroundBoard));
}

bool Enemy::judgeAttackDirect() const {
    if (IsAttackingBehind()) return true;
    Vec3 toTarget = target->object().position() - object().position();
    toTarget.y = 0;
    return glm::dot(object().forward(), toTarget) > 0;
}

bool Enemy::SetAttack() {
    if (!AttackCDjudge() || !IsReaching(attackRadius)) return false;
    ChangeState(StateType::Attack);
    return true;
}

bool Enemy::SetSkill() {
    if (isIgnoreCd || !SkillCDjudge() || !IsReaching(skillRadius)) return false;
    ChangeState(StateType::Skill);
    return true;
}

bool Enemy::Happens(float rate) { return static_cast<float>(world().random.whole(0, 99)) <= rate * 100; }

bool Enemy::StrikeBack(float rate, float attackRate) {
    if (!Happens(rate)) return false;
    if (Happens(attackRate) && !attacks.empty())
        ChangeState(StateType::Attack);
    else if (!skills.empty())
        ChangeState(StateType::Skill);
    else
        return false;
    return true;
}

void Enemy::SetBack() {
    if (isMoveToTrack) return ChangeState(StateType::MoveToTrack);
    if (isIgnoreCd) return ChangeState(StateType::MoveToAttack);
    if (isEscape) return ChangeState(StateType::Escape);
    if (isFear) return ChangeState(StateType::Fear);
    if (world().random.real(0, 1) > backRate) return ChangeState(StateType::Move);
    backTime = backStateTime;
    ChangeState(StateType::Back);
}

void Enemy::SetIgnoreCd(bool isIgnore) {
    if (roleBaseType != RoleBaseType::Boss && !isElite && !isSuperElite) isIgnoreCd = isIgnore;
}

float Enemy::GetDamage(float AttackArgument, float Value, bool /*isCritical*/) {
    return attackAdd * (static_cast<float>(AttackBase) * AttackArgument + Value);
}

bool Enemy::isNameWithCurStateStype() {
    switch (curStateType) {
    case StateType::Attack: return animaInfo.is("Attack", CurAttack);
    case StateType::Skill:
        return animaInfo.is("Skill", CurSkill) || (!isOverPreSkill && animaInfo.is("SkillPre", CurSkill));
    case StateType::Hurt: return animaInfo.is("Hurt", curHurtI);
    case StateType::HurtBottom: return animaInfo.is("HurtBottom");
    case StateType::HpChange: return animaInfo.is("HpChange");
    default: return false;
    }
}

void Enemy::UpdateCD() {
    const auto passed = frameStep();
    const auto countDown = [passed](float& left) {
        if (left > 0) left -= passed;
    };
    countDown(showBloodtime);
    countDown(moveAudioLength);
    if (IsIced()) return;
    for (float* left : {&curSkillCD, &curAttackCD, &curMoveSelectCd, &curProvocativeTime}) countDown(*left);

    if (isPreSetTarget && gameTime() >= setTargetTm) {
        isPreSetTarget = false;
        if (std::abs(DistanceToPlayer) > maxSearchTargetDistance) SetTarget(spaceShip);
    }
    if (isFear && gameTime() >= fearEndTm) {
        isFear = isEscape = false;
        if (curStateType == StateType::Escape) ChangeState(StateType::Back);
    }
    if (isStopAnimator && gameTime() >= endInterruptTm) SetInterrupt(-1, false);
}

void Enemy::SetBossComeCamera() {
    if (!comeCamera) return;
    comeCamera->show();
    if (comeCameraAnimator && Player::Instance) {
        const bool isLeft = Player::Instance->object().position().z < object().position().z;
        comeCameraAnimator->play(isLeft ? "HeroIsLeft" : "HeroIsRight");
    }
    UIManager::mInstance().panelGame->HideAllUI(true);
}

void Enemy::playMoveAudio() {
    if (!moveAC || moveAudioLength > 0) return;
    SoundManager::self->SetEffectAC(moveAC);
    moveAudioLength = static_cast<float>(moveAC->length());
}
