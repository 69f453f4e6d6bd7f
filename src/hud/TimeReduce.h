#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"

/// How long something still holds the hero.
class TimeReduce : public Component {
public:
    Need<Image> TimeIma;
    Need<SceneObject> objLight; ///< runs along the bar's end

    void showTimeNum(float tempTimeNum, float baseNum); ///< seconds left, and all of them

    void onEnable() override;

    FIELDS(TimeReduce, TimeIma, objLight)
};
