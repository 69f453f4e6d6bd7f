#pragma once
#include "screens/pets_skills_relics/PanelPetUpdate.h"

/// The pets, with the view in which they are upgraded.
class PanelSelectPet : public Component {
public:
    Need<PanelPetUpdate> panelPetUpdate;

    FIELDS(PanelSelectPet, panelPetUpdate)
};
