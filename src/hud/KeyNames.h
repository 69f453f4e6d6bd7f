#pragma once
#include "engine/canvas/Text.h"
#include "progress/PanelTutorial.h"

/// Tells a player at a keyboard which keys stand for the control that a lesson teaches.
class KeyNames : public Component {
public:
    Need<PanelTutorial> lesson;

    void onFrame() override;

    FIELDS(KeyNames, lesson)
};
