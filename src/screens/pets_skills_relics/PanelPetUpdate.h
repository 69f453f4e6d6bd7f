#pragma once
#include "engine/SceneObject.h"

/// The upgrades of the current pet.
class PanelPetUpdate : public Component {
public:
    /// Draws the view anew from the progress and the wallet; so far it shows neither.
    void UpdateDisplay() {}
};
