#pragma once
#include "engine/SceneObject.h"

/// A shield around the hero for some time: while it is there, it takes the damage.
class PetShield : public Component {
public:
    float curLife = 0;
    float ShieldContinueTm = 0; ///< seconds left

    void onEnable() override;
    void onFrame() override;
    void onDisable() override;
};
