#pragma once
#include "engine/SceneObject.h"

/// Turns a fighter's model a little toward the viewer, whichever way it fights, since in profile a face hardly shows.
/// When the fighter turns around, the model follows quickly instead of at once. It lies between the two.
class TurnToViewer : public Component {
public:
    float degrees = 25;

    void onEnable() override;
    void onLateFrame() override;

    FIELDS(TurnToViewer, degrees)

private:
    float Goal() const;
    void Show();

    float yaw = 0; ///< in the world
};
