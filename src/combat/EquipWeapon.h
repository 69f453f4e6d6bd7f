#pragma once
#include "engine/SceneObject.h"

/// On a hero's model: each time it is shown, it takes up what the hero in view carries.
class WeaponsInHand : public Component {
protected:
    using Hand = std::vector<Ref<SceneObject>>; ///< by weapon; the last one is what a hero on trial carries

    static std::size_t Carried(const Hand& hand);
};

/// Shows the weapon that he carries, and hides the others.
class EquipWeapon : public WeaponsInHand {
public:
    Hand gObjWeapon;
    Hand Weapon2; ///< the same for the other hand, if that holds one

    void onEnable() override;

    FIELDS(EquipWeapon, gObjWeapon, Weapon2)
};

/// The same for a hero with a weapon in each hand, whose first weapons hold more than their shapes: a trail or a glow
/// that all share. They stay shown, and with another weapon in his hand only their shapes go.
class EquipWeaponForKeLing : public WeaponsInHand {
public:
    Hand weapon1, weapon2;

    void onEnable() override;

    FIELDS(EquipWeaponForKeLing, weapon1, weapon2)
};
