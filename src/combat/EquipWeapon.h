#pragma once
#include "engine/SceneObject.h"

/// On a hero's model: shows the weapon that the hero in view carries, each time the model is shown.
class EquipWeapon : public Component {
public:
    std::vector<Ref<SceneObject>> gObjWeapon; ///< by weapon; the last one is what a hero on trial carries
    std::vector<Ref<SceneObject>> Weapon2;    ///< the same for the other hand, if that holds one

    void onEnable() override;

    FIELDS(EquipWeapon, gObjWeapon, Weapon2)
};
