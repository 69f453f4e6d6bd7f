#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Text.h"

/// Says that fragments are missing, and how many crystals an upgrade would cost instead. Either answer only closes it:
/// the upgrade is the business of the page below.
class PanelLackFragment : public Component {
public:
    Need<SceneObject> btnRefuse, btnAccept;
    Need<Text> textContent, textHave; ///< the question, and the crystals held

    void SetContent(int crystalNum);
    void OnClickRefuse();
    void OnClickAccept() { OnClickRefuse(); }

    void onStart() override;

    FIELDS(PanelLackFragment, btnRefuse, btnAccept, textContent, textHave)
    OPERATIONS(PanelLackFragment, OnClickRefuse, OnClickAccept)
};
