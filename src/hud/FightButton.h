#pragma once
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

/// A round button of the fight: what it does, a cover that runs off while it cools down, and the seconds left. A new
/// one is a piece of content like "UI/Parts/FightButton" and the operation that it calls.
class FightButton : public Button {
public:
    float coolDown = 0; ///< seconds after each press; 0: whoever answers keeps the time, and shows it
    Ref<Image> Cover;
    Ref<Text> Time;

    /// For any button with a number, which goes when no time is left, and a cover like "UI/Parts/CoolDown".
    static void ShowCoolDown(Image& cover, Text& number, float left, float whole);

    void onFrame() override;

    FIELDS(FightButton, coolDown, Cover, Time)

protected:
    void press() override;

private:
    float left = 0;
};
