#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"

/// Counts the blows that follow one another.
class Combo : public Component {
public:
    static inline Ref<Combo> self;

    std::vector<Ref<Image>> imgNum;   ///< a digit each, the lowest first
    std::vector<Asset<Sprite>> spNum; ///< 0 to 9
    Ref<SceneObject> goNum;           ///< what shows while it counts
    float continueTime = 2;           ///< seconds after the last blow

    void SetConboNum(int num);

    FIELDS(Combo, imgNum, spNum, goNum, continueTime)
};
