#pragma once
#include "engine/SceneObject.h"

/// A knob that is dragged about and steers the hero: a simpler stick, for templates of their own.
class JoyStic : public Component {
public:
    float MoveMaxDistance = 80;   ///< how far it goes, in its own units
    float ActiveMoveDistance = 1; ///< nearer than this it steers nowhere
    Vec3 MovePosiNorm{0};         ///< the direction: right is x, up is z

    void MiouseDown(); ///< brings the knob home unless a finger moves it
    /// Where a movement takes the knob.
    static Vec3 checkPosition(Vec3 movePos, Vec3 offsetPos) { return movePos + offsetPos; }

    void onCreate() override;
    void onFrame() override;

    FIELDS(JoyStic, MoveMaxDistance, ActiveMoveDistance)
    OPERATIONS(JoyStic, MiouseDown)

private:
    Vec3 Origin{0}; ///< where it rests
};
