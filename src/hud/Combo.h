#pragma once
#include "engine/SceneObject.h"
#include "hud/DigitSprites.h"

/// Counts the blows that follow one another.
class Combo : public Component {
public:
    static inline Ref<Combo> self;

    std::vector<Ref<Image>> imgNum; ///< from the units on
    DigitSprites spNum;
    Ref<SceneObject> goNum; ///< what shows while it counts
    float continueTime = 2; ///< seconds after the last blow

    void SetConboNum(int num);

    void onCreate() override { self = this; }
    void onEnable() override;
    void onFrame() override;

    FIELDS(Combo, imgNum, spNum, goNum, continueTime)

private:
    static void Pop(SceneObject& digit);

    int oldNum = 0;
    float leftTime = 0;
};
