#include "combat/Player.h"
#include "foundation/ToCome.h"

void Player::stepRace() { throw ToCome("Player::stepRace"); }
void Player::CheckVehicle() { throw ToCome("Player::CheckVehicle"); }
void Player::SetFlyShootSpeed() { throw ToCome("Player::SetFlyShootSpeed"); }
void Player::SetRaceModeDir(bool, bool, bool) { throw ToCome("Player::SetRaceModeDir"); }
void Player::Shoot() { throw ToCome("Player::Shoot"); }
void Player::SetDeliver() { throw ToCome("Player::SetDeliver"); }
