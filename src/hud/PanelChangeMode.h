#pragma once
#include "engine/SceneObject.h"

class Toggle;

/// Asks how the hero shall be steered: by two arrows or a stick.
class PanelChangeMode : public Component {
public:
    Need<Toggle> togForward, togCross;

    void OnClickForward();
    void OnClickCross();
    void OnClickSure();
    void OnClickExit();

    void onStart() override;

    FIELDS(PanelChangeMode, togForward, togCross)
    OPERATIONS(PanelChangeMode, OnClickForward, OnClickCross, OnClickSure, OnClickExit)
};
