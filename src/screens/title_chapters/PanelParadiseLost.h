#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Group.h"

/// The heroes' cards on a carousel, of which the middle one is bright. A showcase: a tap on another brings it there.
class PanelParadiseLost : public Component {
public:
    static constexpr int Cards = 5, Middle = 2;

    std::array<Need<SceneObject>, Cards> tfPetCard;
    std::array<Need<SceneObject>, Cards> goSelect; ///< the frame of the middle one
    std::array<Need<Group>, Cards> imgBg;          ///< darkens the others

    int firstIndex = 0; ///< how far it is turned to the right

    void OnClickBefore() { Turn(1); }
    void OnClickNext() { Turn(-1); }
    void OnClickCard(int card) { Turn(Middle - PlaceOf(card)); }
    void OnClickBack();

    void onEnable() override;

    FIELDS(PanelParadiseLost, tfPetCard, goSelect, imgBg)
    OPERATIONS(PanelParadiseLost, OnClickBefore, OnClickNext, OnClickCard, OnClickBack)

private:
    int PlaceOf(int card) const { return (card + firstIndex) % Cards; } ///< from left to right
    int CardAt(int place) const { return (place - firstIndex + Cards) % Cards; }
    void Turn(int steps); ///< to the right; below 0 to the left
    Sequence TurnCards(int steps);
    void UpdateDisplay();

    double changeTime = 0; ///< until then it is turning
};
