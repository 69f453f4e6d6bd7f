#include "combat/Player.h"
#include "foundation/ToCome.h"

void Player::ReceiveAttack(AttackParam, const SpecialAttack&) { throw ToCome("Player::ReceiveAttack"); }
bool Player::CheckCanReceiveAttack() { throw ToCome("Player::CheckCanReceiveAttack"); }
bool Player::BeDodgeAttack() { throw ToCome("Player::BeDodgeAttack"); }
bool Player::CheckCanBeHurt() const { throw ToCome("Player::CheckCanBeHurt"); }
float Player::GetDamage(float, float, bool) { throw ToCome("Player::GetDamage"); }
bool Player::GetDamageIsCritical() { throw ToCome("Player::GetDamageIsCritical"); }
bool Player::BeAttackEnemy(Enemy&, float, bool) { throw ToCome("Player::BeAttackEnemy"); }
void Player::SetAddHp(int) { throw ToCome("Player::SetAddHp"); }
bool Player::Rolling() { throw ToCome("Player::Rolling"); }
void Player::CloseRoll() { throw ToCome("Player::CloseRoll"); }
void Player::SetDodge(bool, Enemy&, float) { throw ToCome("Player::SetDodge"); }
void Player::SetDodgeSuccess(bool, Enemy&) { throw ToCome("Player::SetDodgeSuccess"); }
void Player::SetDodgeAction(bool) { throw ToCome("Player::SetDodgeAction"); }
void Player::SetDodgeActionEnd() { throw ToCome("Player::SetDodgeActionEnd"); }
void Player::SetAddDodge() { throw ToCome("Player::SetAddDodge"); }
