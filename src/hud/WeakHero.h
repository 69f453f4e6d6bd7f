#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"

/// What shows at the hero's head and over his life while he has little of it left.
class WeakHero : public Component {
public:
    float weak = 0.3F; ///< share of life below which it shows
    Need<Image> Rest;  ///< as long as his life
    Need<SceneObject> Beat;

    void onFrame() override;

    FIELDS(WeakHero, weak, Rest, Beat)
};
