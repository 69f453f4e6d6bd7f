#include "combat/PetShield.h"

#include "combat/Player.h"
#include "engine/World.h"

static const Registered<PetShield> registeredPetShield;

void PetShield::onEnable() { Player::Instance->AddShield(this); }

void PetShield::onFrame() {
    ShieldContinueTm -= frameTime();
    if (ShieldContinueTm <= 0) object().hide();
}

void PetShield::onDisable() {
    if (Player::Instance) Player::Instance->RemoveShield();
}
