#include "combat/Player.h"
#include "foundation/ToCome.h"

void Player::setDebuff(int, AttackBuff) { throw ToCome("Player::setDebuff"); }
void Player::SetHideBuff(AttackBuff) { throw ToCome("Player::SetHideBuff"); }
void Player::setCheckCurDebuff() { throw ToCome("Player::setCheckCurDebuff"); }
void Player::SetSpecialAttack(const SpecialAttack&) { throw ToCome("Player::SetSpecialAttack"); }
void Player::InitSpecialAttack() { throw ToCome("Player::InitSpecialAttack"); }
void Player::RemoveSpecialAttack() { throw ToCome("Player::RemoveSpecialAttack"); }
bool Player::CheckStateCanBeChange(const AttackParam&, const SpecialAttack&) const {
    throw ToCome("Player::CheckStateCanBeChange");
}
void Player::SetBind(bool, float) { throw ToCome("Player::SetBind"); }
void Player::UpdateBindTime() { throw ToCome("Player::UpdateBindTime"); }
void Player::SetInterrupt(float, bool) { throw ToCome("Player::SetInterrupt"); }
void Player::UpdateInterruptTM() { throw ToCome("Player::UpdateInterruptTM"); }
bool Player::isCanBeInterrupt() const { throw ToCome("Player::isCanBeInterrupt"); }
void Player::SetPlayerMoveToMonsterMouth(bool, const Ref<SceneObject>&) {
    throw ToCome("Player::SetPlayerMoveToMonsterMouth");
}
