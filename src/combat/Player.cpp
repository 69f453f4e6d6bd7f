#include "combat/Player.h"

static const Registered<Player> registeredPlayer;

Ref<Player> Player::Instance;

void Player::onCreate() {
    Instance = this;
    lastPositionV3_ = object().position();
}

void Player::onFrame() { UpdatePos(); }

void Player::UpdatePos() {
    curMoveV3_ = object().position() - lastPositionV3_;
    lastPositionV3_ = object().position();
}
