#pragma once
#include "combat/NormalSkill.h"

/// One way of the hero up a wall.
struct ClimbWallProperty {
    Ref<NormalSkill> ClimbWallMove;                             ///< shown during the climb
    float ClimbHight = 0;                                       ///< the highest wall that it serves
    float ClimbHighWallSpeedAdd = 0, ClimbHoriWallSpeedAdd = 0; ///< faster up, and ahead

    FIELDS(ClimbWallProperty, ClimbWallMove, ClimbHight, ClimbHighWallSpeedAdd, ClimbHoriWallSpeedAdd)
};
