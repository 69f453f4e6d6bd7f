#include "combat/Player.h"
#include "foundation/ToCome.h"

bool Player::BeCanUseFatalSkill() { throw ToCome("Player::BeCanUseFatalSkill"); }
void Player::SetFatalSkill() { throw ToCome("Player::SetFatalSkill"); }
void Player::SetInitFatalSkill() { throw ToCome("Player::SetInitFatalSkill"); }
void Player::CheckUseFatalOnRate() { throw ToCome("Player::CheckUseFatalOnRate"); }
void Player::SetDead(bool) { throw ToCome("Player::SetDead"); }
void Player::SetRelive(bool) { throw ToCome("Player::SetRelive"); }
