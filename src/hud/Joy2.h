#pragma once
#include "hud/TouchPad.h"

/// Two arrows: a finger right of the pad's middle sends the hero right, left of it left, and may slide across.
class Joy2 : public TouchPad {
public:
    Need<Rect> rtJoy2; ///< the pad
    bool isClickLeft = false, isClickRight = false;

    // ---- for arrows that are buttons of their own
    void OnClickLeftDown() { Hold(isClickLeft, true); }
    void OnClickLeftUp() { Hold(isClickLeft, false); }
    void OnClickRightDown() { Hold(isClickRight, true); }
    void OnClickRightUp() { Hold(isClickRight, false); }

    void LetGo() override;

    void onPointerDown(PointerEvent& event) override;
    void onPointerUp(PointerEvent& event) override;
    void onFrame() override { PadControl(); }

    FIELDS(Joy2, rtJoy2)
    OPERATIONS(Joy2, OnClickLeftDown, OnClickLeftUp, OnClickRightDown, OnClickRightUp)

private:
    static bool IsCovered(); ///< by a lesson or a mechanism's button
    void Hold(bool& half, bool isHeld);
    void PadControl();
    void Follow(Vec2 position);
};
