#pragma once
#include "engine/SceneObject.h"

/// The heroes' skills and their upgrades.
class PanelSkill_New : public Component {
public:
    /// Draws the page anew from the progress and the wallet; so far it shows neither.
    void RefreshPage() {}
};
