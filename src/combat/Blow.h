#pragma once
#include "combat/AnimaPoint.h"
#include "combat/NormalSkill.h"

/// A blow of the hero, told in one line of his file. It sets up its steps by that: "Lunge", "Hit" and "Show", as far as
/// it has them. The clips of his bodies are played at the same times.
class Blow : public NormalSkill {
public:
    /// Seconds: it begins to hit, stops hitting, lets the next blow begin, and the clip is over.
    std::array<float, 4> times{0.07F, 0.14F, 0.27F, 0.3F};
    Vec2 stop{0};            ///< seconds: when he stands still for a moment, and for how long
    float lunge = 0;         ///< speed until it stops hitting
    Vec2 reach{-0.4F, 1.8F}; ///< from behind him to before him
    AnimaPoint damagePoint;  ///< what it does to whom it hits
    Ref<SceneObject> effect; ///< what is seen of it

    void onCreate() override;

    FIELDS(Blow, times, stop, lunge, reach, damagePoint, effect)
};
