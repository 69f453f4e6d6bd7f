#include "combat/Player.h"
#include "foundation/ToCome.h"

void Player::SetQTEStart(bool) { throw ToCome("Player::SetQTEStart"); }
void Player::SetAttackQTEBoss() { throw ToCome("Player::SetAttackQTEBoss"); }
void Player::SetQTEAniSpeed(float, bool) { throw ToCome("Player::SetQTEAniSpeed"); }
void Player::SetQteMove(bool) { throw ToCome("Player::SetQteMove"); }
void Player::QteMove(bool) { throw ToCome("Player::QteMove"); }
void Player::SetBossPos() { throw ToCome("Player::SetBossPos"); }
void Player::QteSpeedLine() { throw ToCome("Player::QteSpeedLine"); }
void Player::GetQTEBoss() { throw ToCome("Player::GetQTEBoss"); }
