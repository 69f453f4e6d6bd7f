#include "monsters/CatchPlayer.h"

#include "combat/Player.h"
#include "stage/LevelManger.h"

#include <cmath>

static const Registered<CatchPlayer> registeredCatchPlayer;
static const RegisteredBehaviour<SkillVofkan, SkillDarkKaijia> registeredSkillVofkan;

void CatchPlayer::onCreate() {
    if (!vofkan) vofkan = object().inParents<Boss>();
}

void CatchPlayer::onEnable() {
    const bool isInReach = std::abs(vofkan->DistanceToPlayer) <= catchR && vofkan->judgeAttackDirect();
    if (isInReach && !LevelManger::Instance->CurIsUsePet && Player::Instance->SetAdsorption(true, vofkan->ecatchPoint))
        vofkan->SetCatchPlayer();
}

void SkillVofkan::AfterSkill() {
    if (!boss()->isCatchPlayer) return SkillNormalEnemy::AfterSkill();
    Player::Instance->SetAdsorption(false, {});
    enemy().ChoseNextAttack();
    enemy().ChangeState(State::Attack);
}
