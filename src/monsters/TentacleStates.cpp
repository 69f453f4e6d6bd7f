#include "monsters/TentacleStates.h"

#include "combat/AttackKinds.h"
#include "combat/Player.h"
#include "engine/World.h"
#include "monsters/Nokanvi.h"

static const RegisteredBehaviour<ComeTentacle, ComeIdleTentacle, DizzinessOverTentacle, MoveTentacle, AttackTentacle,
                                 HurtTentacle, CatchTentacle>
    registeredTentacleStates;

void MoveTentacle::Frame(const StateInfo&) {
    if (HasNobodyToFight()) return;
    enemy().SetRotationToTarget();
    // Who stands close behind others is left by their next steps. It has none.
    if (enemy().AttackCDjudge() && !enemy().judgeAttackDirect()) enemy().LookTarget();
    enemy().SetAttack();
}

// ---- Attack

void AttackTentacle::Frame(const StateInfo& playing) {
    constexpr float ShowSpeed = 3.3F, HideSpeed = 3;
    if (self().isAttackCall) {
        if (playing.time <= endShowTm)
            FadeTo(self().normalColor, ShowSpeed);
        else if (playing.time >= startHideTm && playing.time <= endHideTm)
            FadeTo(self().hideColor, HideSpeed);
    }
    AttackNormalEnemy::Frame(playing);
}

void AttackTentacle::FadeTo(Color goal, float speed) {
    color = blend(color, goal, speed * frameStep());
    self().SetColor(color);
}

void AttackTentacle::AfterAttack() {
    if (self().isAttackCall) return body().hide();
    self().CurHurtType = HurtType::None;
    self().ChangeState(State::Hurt);
}

void HurtTentacle::AfterHurt() {
    if (enemy().isGround && !enemy().DiesNow()) enemy().ChangeState(State::Move);
}

// ---- Catch

void CatchTentacle::Enter(const StateInfo&) {
    isCatch = false;
    attack.specialObj = self().nokanvi->object();
}

void CatchTentacle::Frame(const StateInfo& playing) {
    if (playing.time >= catchTm && !std::exchange(isCatch, true))
        Player::Instance->SetPlayerMoveToMonsterMouth(true, self().nokanvi->Mouth());
    if (playing.time < 1) return;
    self().nokanvi->Swallow(attack);
    body().hide();
}

/// Whoever was on his way to her and doesn't arrive is free again.
void CatchTentacle::Leave(const StateInfo&) {
    const Ref<Player> hero = Player::Instance;
    if (hero && hero->curSpecialType == SpecialType::BindStart) hero->RemoveSpecialAttack();
}
