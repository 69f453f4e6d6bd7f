#pragma once
#include "engine/SceneObject.h"
#include "stage/TeachStep.h"

/// Teaches one control until the player has used it. The lessons themselves are still to come.
class PanelTutorial : public Component {
public:
    bool isTeaching = false;

    void SetStartTeach(const TeachStep& teachMove);
    /// Ends the lesson and closes the panel.
    void SetEndTeach();
};
