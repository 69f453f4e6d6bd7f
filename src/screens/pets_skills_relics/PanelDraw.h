#pragma once
#include "engine/SceneObject.h"

/// Two ways to try one's luck. The draw costs and brings nothing yet: it only plays.
class PanelDraw : public Component {
public:
    Need<SceneObject> tfReward; ///< what a draw shows
    Need<SceneObject> btnDrawNormal, btnDrawLucky, btnClose, btnAgain, btnExit;
    Need<SceneObject> effectDraw;

    void OnClickDrawNormal() { Draw(true); }
    void OnClickDrawLucky() { Draw(false); }
    void OnClickClose();
    void OnClickAgain(); ///< the same one
    void OnClickExit() { tfReward->hide(); }

    void onEnable() override;

    FIELDS(PanelDraw, tfReward, btnDrawNormal, btnDrawLucky, btnClose, btnAgain, btnExit, effectDraw)
    OPERATIONS(PanelDraw, OnClickDrawNormal, OnClickDrawLucky, OnClickClose, OnClickAgain, OnClickExit)

private:
    void Draw(bool isNormal);

    bool isOnce = false; ///< the last one was the normal one
};
