#pragma once
#include "engine/SceneObject.h"

/// An area that a finger strokes to turn pages: one with each stroke, however quick.
class SlideEventTrigger : public Component {
public:
    static constexpr float Stroke = 50; ///< pixels from where the finger came down

    std::function<void()> BtnLeft, BtnRight, BtnClick;

    /// What a stroke to the right, one to the left and a tap do.
    void setMoveAction(std::function<void()> btnleft, std::function<void()> btnright, std::function<void()> btnclick);

    void onDragStart(PointerEvent& event) override;
    void onDrag(PointerEvent& event) override;
    void onClick(PointerEvent& event) override;

private:
    bool isTurned = false; ///< by this stroke
};

/// A row of dots, of which the current page's is lit.
class SelectPoint : public Component {
public:
    std::vector<Ref<SceneObject>> pointsTF; ///< each with its dark look and its lit one

    void setPointIndex(int index); ///< one that has no dot lights none
    void hidePoints() { setPointIndex(-1); }

    FIELDS(SelectPoint, pointsTF)
    OPERATIONS(SelectPoint, setPointIndex, hidePoints)
};
