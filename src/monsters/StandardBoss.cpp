#include "monsters/StandardBoss.h"

#include "combat/AttackParam.h"
#include "combat/Player.h"
#include "engine/World.h"

#include <algorithm>

static const Registered<PoWoQiBoss, JiWoJi, DarkKaijia, Vofkan> registeredStandardBoss;

// ---- what comes next

void StandardBoss::ChoseNextAttack() {
    Boss::ChoseNextAttack();
    if (isWeak)
        curAttackCD += attackCD;
    else if (isAnger)
        curAttackCD -= attackCD / 2;
}

void StandardBoss::ChoseNextSkill() {
    Boss::ChoseNextSkill();
    if (isAnger && !skills.empty()) curSkillCD -= skills[CurSkill].MidSkill->skillCd / 2;
}

// ---- being hit

bool StandardBoss::IsUntouchable() const {
    return curStateType == StateType::Defense || curStateType == StateType::HpChange ||
           curStateType == StateType::QteNormalC;
}

bool StandardBoss::GetIsCanReceive(const AttackParam&) {
    const bool isOutOfReach = isGuiding || curStateType == StateType::QteNormalA || IsUntouchable();
    return isBorned && !isDead && !isOutOfReach && !IsSpent();
}

void StandardBoss::GetDefense(const AttackParam& attackParam) {
    isDefense = false;
    if (!isQteRun) Boss::GetDefense(attackParam);
}

bool StandardBoss::GetIsCanSetHurtAnimation(const AttackParam&) {
    if (IsAlive() && (IsBusy() || IsGettingUp())) return false;
    if (isQteRun) SetQteB();
    return !isQteRun;
}

void StandardBoss::GetHurtAnimation(const AttackParam& attackParam) {
    CurHurtType = HurtType::None;
    if (attackParam.hurtType == HurtType::None || isAnger) return;
    isCanHurt |= curStateType == StateType::Controlled || curStateType == StateType::Adsorption ||
                 Player::Instance->stateType == PlayerStateType::FatalSkill;
    if (std::exchange(isCanHurt, false)) Boss::GetHurtAnimation(attackParam);
}

// ---- bosses that catch the hero

static constexpr int Slam = 2;

int CatchingBoss::DrawAttack() {
    if (HasCaught()) return Slam;
    return world().random.whole(0, std::max(0, static_cast<int>(attacks.size()) - 2));
}

void CatchingBoss::ChoseNextAttack() {
    StandardBoss::ChoseNextAttack();
    if (std::exchange(HasCaught(), false)) curAttackCD -= attackCD; // at once
}

void Vofkan::SetCatchPlayer() {
    CatchingBoss::SetCatchPlayer();
    Mark(isCatchPlayer, {StateType::Skill});
}
