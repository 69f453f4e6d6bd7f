#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Text.h"

/// The bosses as the ring of planets offers them: a tap goes straight to the stage.
class PanelBossChallenge : public Component {
public:
    Need<Text> textDiamond, textCoin;

    void OnClickBack();
    void OnClickCharacter(int i);

    void onCreate() override;

    FIELDS(PanelBossChallenge, textDiamond, textCoin)
    OPERATIONS(PanelBossChallenge, OnClickBack, OnClickCharacter)
};
