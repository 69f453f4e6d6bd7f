#include "combat/EquipWeapon.h"

#include "progress/PlayerRecord.h"

static const Registered<EquipWeapon> registeredEquipWeapon;

void EquipWeapon::onEnable() {
    const SavePlayer& hero = PlayerRecord::Instance->_savePlayers.at(PlayerRecord::Instance->curPlayerI);
    for (const auto* hand : {&gObjWeapon, &Weapon2}) {
        const std::size_t carried = hero.isHave ? hero.weaponI : hand->size() - 1;
        for (std::size_t i = 0; i < hand->size(); ++i)
            if (const Ref<SceneObject>& weapon = (*hand)[i]) weapon->setActive(i == carried);
    }
}
