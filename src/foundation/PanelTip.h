#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/PointerEvent.h"
#include "engine/canvas/Text.h"

/// An overlay that rings one place of the screen and explains it. Clicks go on to the button below it.
class PanelTip : public Component {
public:
    Need<Image> bg;
    Need<SceneObject> tipTF; ///< the box of the text
    Need<Text> tipText;
    Need<SceneObject> lightTf; ///< the ring
    bool isAutoHide = false;

    void Init(bool isShowLight, Vec3 lightPos, bool isShowTip, const std::string& tip, Vec3 tipPos, bool isHideAuto);
    void SetBGAlpha(bool isTransparent) { bg->color = {0, 0, 0, isTransparent ? 0 : 0.7F}; }
    void onClick(PointerEvent& eventData) override;

    FIELDS(PanelTip, bg, tipTF, tipText, lightTf, isAutoHide)
};
