#pragma once
#include "engine/SceneObject.h"

/// Offers to skip a cutscene while it plays.
class PanelPassCG : public Component {
public:
    Need<SceneObject> btnPassCG;

    void Skip();
    void PassCG(); ///< leaves the stage for the heroes' page

    void onStart() override;
    void onEnable() override;

    FIELDS(PanelPassCG, btnPassCG)
    OPERATIONS(PanelPassCG, Skip, PassCG)
};
