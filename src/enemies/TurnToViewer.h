#pragma once
#include "engine/SceneObject.h"

/// Turns a fighter's model a little toward the viewer, whichever way it fights, since in profile a face hardly shows.
/// When the fighter turns around, the model follows quickly instead of at once. It lies between the two. A big model
/// can stand behind the road, so that the hero shows before it.
class TurnToViewer : public Component {
public:
    float degrees = 25;
    float behind = 0; ///< units from the road

    void Settle(); ///< turned at once, as it has to be before its first picture

    void onEnable() override { Settle(); }
    void onLateFrame() override;

    FIELDS(TurnToViewer, degrees, behind)

private:
    float Goal() const;
    void Show();

    float yaw = 0; ///< in the world
};
