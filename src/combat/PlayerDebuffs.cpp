#include "combat/PetShield.h"
#include "combat/Player.h"
#include "engine/Log.h"
#include "engine/World.h"
#include "foundation/ResourcePool.h"
#include "foundation/SoundManager.h"
#include "foundation/UIManager.h"
#include "hud/GamePanel.h"
#include "progress/DataManager.h"
#include "stage/CameraManager.h"
#include "stage/LevelManger.h"

// ---- debuffs

void Player::setDebuff(int buffLV, AttackBuff debuff) {
    const auto row = std::find_if(thisDebuffEffects.begin(), thisDebuffEffects.end(),
                                  [&](const BuffEffect& one) { return one.attackBuff == debuff; });
    if (row == thisDebuffEffects.end()) return;
    Log::warning("主角受buff攻击伤害{}", nameOf(debuff));

    RoleBaseDebuff& mine = CurPlayerDeBuff[debuff];
    mine.ab = debuff;
    mine.DebuffTm = row->debuffTm;
    mine.ReducingTm = gameTime();
    mine.ReducingIntervalTm = row->intervalTm;
    const float amount = row->numBase + static_cast<float>(buffLV) * row->numAddWithLevel;
    (debuff == AttackBuff::AttackSlowDown ? mine.SlowDownSpeedValue : mine.ReducingValue) = amount;

    if (mine.DebuffTFObj) {
        mine.DebuffTFObj->show();
    } else if (row->effect) {
        mine.DebuffTFObj = ResourcePool::Instance().Spawn(row->effect, object().position(), NoRotation, &object());
    }
}

void Player::setCheckCurDebuff() {
    if (isDead) return;
    const float seconds = frameTime();
    for (auto at = CurPlayerDeBuff.begin(); at != CurPlayerDeBuff.end();) {
        auto& [kind, debuff] = *at++; // it may end here
        if (kind == AttackBuff::AttackFire || kind == AttackBuff::AttackTosic) burn(debuff);
        if (isDead) return;
        debuff.DebuffTm -= seconds;
        if (debuff.DebuffTm <= 0) SetHideBuff(kind);
    }
}

/// Fire and poison take life every now and then.
void Player::burn(RoleBaseDebuff& debuff) {
    if (gameTime() < debuff.ReducingTm + debuff.ReducingIntervalTm) return;
    debuff.ReducingTm = gameTime();
    if (petShield)
        hitShield(debuff.ReducingValue);
    else
        curHp -= debuff.ReducingValue;
    if (curHp <= 0) fall();
}

void Player::SetHideBuff(AttackBuff ab) {
    const auto found = CurPlayerDeBuff.find(ab);
    if (found == CurPlayerDeBuff.end()) return;
    if (found->second.DebuffTFObj) found->second.DebuffTFObj->hide();
    CurPlayerDeBuff.erase(found);
}

// ---- the moment of a hit, in which he stands still

void Player::SetInterrupt(float interruptTm, bool isStart) {
    BeInterruptTime = isStart;
    animator->setEnabled(!isStart);
    if (!isStart) return;
    curInterruptTm = gameTime();
    InterruptTime = interruptTm;
}

void Player::UpdateInterruptTM() {
    if (gameTime() > curInterruptTm + InterruptTime) SetInterrupt(0, false);
}

bool Player::isCanBeInterrupt() const {
    using enum PlayerStateType;
    switch (stateType) {
    case Skill:
    case RushAttack:
    case FatalSkill:
    case QTE:
    case Bind:
    case SpecialSkill: return false;
    default: return true;
    }
}
