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

// ---- seized by an enemy

void Player::SetSpecialAttack(const SpecialAttack& specialAttack) {
    curSpecialAttack = specialAttack;
    const auto seize = [this](PlayerStateType state) {
        curSpecialType = curSpecialAttack.type;
        SetAnimation(state);
        curSpecialStateContinueTm = curSpecialAttack.continueTm;
        jumpCount = 0;
    };
    switch (specialAttack.type) {
    case SpecialType::BeBitten:
        seize(PlayerStateType::BeBitten);
        if (specialAttack.specialObj) ChangeRotation(specialAttack.specialObj->position().z > object().position().z);
        CurMaxClickNum = 0;
        break;
    case SpecialType::Stun: seize(PlayerStateType::Stun); break;
    case SpecialType::Attract: seize(PlayerStateType::WindAttract); break;
    case SpecialType::Ice:
        if (DataManager::Instance->curPlayerI == static_cast<int>(RolesId::KeLing)) break; // nothing freezes this one
        curSpecialType = SpecialType::Ice;
        curSpecialStateContinueTm = specialAttack.continueTm;
        SetIced(true);
        break;

    // He has been thrown there; from now on he struggles in the mouth.
    case SpecialType::Bind:
        curSpecialType = SpecialType::Bind;
        curSpecialStateContinueTm = specialAttack.continueTm;
        CurMaxClickNum = 0;
        break;

    case SpecialType::None:
    case SpecialType::BindStart: break;
    }
}

/// Ice holds his pose and makes him heavy; enemies strike without a pause.
void Player::SetIced(bool isIced) {
    for (const Ref<SceneObject>& ice : IceBody) ice->setActive(isIced);
    curDrag = isIced ? drag * 2 : drag;
    curGravity = isIced ? gravity * 2 : gravity;
    animator->speed = isIced ? 0 : 1;
    isGravity = true;
    LevelManger::Instance->SetEnemyIgnoreCd(isIced);
    if (IceShakeAnimator) {
        IceShakeAnimator->setEnabled(isIced);
        IceShakeAnimator->speed = 0;
    }
    SoundManager::self->SetEffectAC(isIced ? beIceAudioClip : removeIceAudioClip);
    if (const Ref<GamePanel> panel = UIManager::mInstance().panelGame) panel->SetStruggleTip(isIced);
}

void Player::InitSpecialAttack() {
    switch (curSpecialType) {
    case SpecialType::Bind:
        if (BindObjEffect) BindObjEffect->hide();
        ChangeRotation(true);
        break;
    case SpecialType::Attract:
        CameraManager::Instance->SetStopCamera(false);
        ChangeRotation(true);
        // Who ran free stays where he is.
        if (curSpecialAttack.specialObj && plays("WindMiddle"))
            object().setPosition(curSpecialAttack.specialObj->position());
        break;
    case SpecialType::Ice:
        SetIced(false);
        jumpCount = 0;
        break;
    default: break;
    }
    curSpecialType = SpecialType::None;
    curSpecialStateContinueTm = 0;
    CurMaxClickNum = 0;
}

void Player::RemoveSpecialAttack() {
    InitSpecialAttack();
    SetAnimation(PlayerStateType::Move);
}

/// Whether a hit moves him although something holds him.
bool Player::CheckStateCanBeChange(const AttackParam& ap, const SpecialAttack& type) const {
    switch (curSpecialType) {
    case SpecialType::BeBitten:
    case SpecialType::Ice:
    case SpecialType::Bind: return false;
    case SpecialType::Stun: return ap.damage >= static_cast<float>(FlyRollHurtForce);
    case SpecialType::Attract: return stateType != PlayerStateType::WindAttract || !plays("WindMiddle");
    case SpecialType::BindStart: return type.type == SpecialType::Bind;
    case SpecialType::None: break;
    }
    return true;
}

void Player::SetPlayerMoveToMonsterMouth(bool isParabola, const Ref<SceneObject>& speacialObj) {
    nokanvi = speacialObj;
    if (!isParabola) return;
    SpecialTypeOriPos = object().position();
    ParabolaMoveTF->show();
}

// ---- bound for some time

void Player::SetBind(bool bestart, float bindTm) {
    BeBinded = bestart;
    if (bestart) {
        curBindTm = 0;
        bindTM = bindTm;
        SetAnimation(PlayerStateType::Bind);
    } else if (curHp <= 0) {
        SetDead(false);
    } else {
        CurHurtType = HurtType::NormalHurt;
        SetAnimation(PlayerStateType::Hurt);
    }
    if (BindObjEffect) BindObjEffect->setActive(bestart);
}

void Player::UpdateBindTime() {
    curBindTm += frameTime();
    if (curBindTm > bindTM) SetBind(false, 0);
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
