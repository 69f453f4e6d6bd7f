#include "combat/EquipWeapon.h"

#include "engine/effects/Mesh.h"
#include "progress/PlayerRecord.h"

static const Registered<EquipWeapon, EquipWeaponForKeLing> registeredEquipWeapon;

std::size_t WeaponsInHand::Carried(const Hand& hand) {
    const SavePlayer& hero = PlayerRecord::Instance->_savePlayers.at(PlayerRecord::Instance->curPlayerI);
    return hero.isHave ? hero.weaponI : hand.size() - 1;
}

void EquipWeapon::onEnable() {
    for (const Hand* hand : {&gObjWeapon, &Weapon2})
        for (std::size_t i = 0; i < hand->size(); ++i)
            if (const Ref<SceneObject>& weapon = (*hand)[i]) weapon->setActive(i == Carried(*hand));
}

void EquipWeaponForKeLing::onEnable() {
    for (const Hand* hand : {&weapon1, &weapon2}) {
        for (std::size_t i = 0; i < hand->size(); ++i)
            if (const Ref<SceneObject>& weapon = (*hand)[i]) weapon->setActive(i == 0 || i == Carried(*hand));
        if (hand->empty() || !hand->front()) continue;
        for (const Ref<Mesh>& shape : hand->front()->allInChildren<Mesh>(true)) shape->setEnabled(Carried(*hand) == 0);
    }
}
