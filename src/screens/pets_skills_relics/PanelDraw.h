#pragma once
#include "engine/SceneObject.h"

/// Two ways to try one's luck. The draw costs and brings nothing yet: it only plays.
class PanelDraw : public Component {
public:
    Need<SceneObject> tfReward; ///< what a draw shows
    Need<SceneObject> btnDrawNormal, btnDrawLucky, btnClose, btnAgain, btnExit;
    Need<SceneObject> effectDraw;

    void OnClickDraw() { tfReward->show(); }
    void OnClickClose();
    void OnClickAgain();
    void OnClickExit() { tfReward->hide(); }

    void onEnable() override;

    FIELDS(PanelDraw, tfReward, btnDrawNormal, btnDrawLucky, btnClose, btnAgain, btnExit, effectDraw)
    OPERATIONS(PanelDraw, OnClickDraw, OnClickClose, OnClickAgain, OnClickExit)
};
