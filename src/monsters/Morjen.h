#pragma once
#include "enemies/Boss.h"

/// The armoured boss. Where the stage wants it so, it comes back in a second form.
class Morjen : public Boss {
public:
    Ref<SceneObject> SpecialMoJiaEn_New; ///< the second form
    Vec3 SpecialMoJiaEn_Pos{0};          ///< where it appears, seen from the middle of the dying body

    void SetDrops() override;

    FIELDS(Morjen, SpecialMoJiaEn_New, SpecialMoJiaEn_Pos)
};
