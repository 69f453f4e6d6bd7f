#include "screens/SlideEventTrigger.h"

#include "engine/World.h"
#include "engine/canvas/PointerEvent.h"
#include "engine/input/Input.h"

static const Registered<SlideEventTrigger, SelectPoint> registeredSlideEventTrigger;

void SlideEventTrigger::setMoveAction(std::function<void()> btnleft, std::function<void()> btnright,
                                      std::function<void()> btnclick) {
    BtnLeft = std::move(btnleft);
    BtnRight = std::move(btnright);
    BtnClick = std::move(btnclick);
}

void SlideEventTrigger::onDragStart(PointerEvent&) { isTurned = false; }

void SlideEventTrigger::onDrag(PointerEvent& event) {
    if (world().input->fingers().size() > 1) return; // no stroke but something else
    const float way = event.position.x - event.pressPosition.x;
    if (std::abs(way) < Stroke || std::exchange(isTurned, true)) return;
    if (const auto& turn = way > 0 ? BtnLeft : BtnRight) turn();
}

void SlideEventTrigger::onClick(PointerEvent&) {
    if (BtnClick) BtnClick();
}

void SelectPoint::setPointIndex(int index) {
    for (int i = 0; i < static_cast<int>(pointsTF.size()); ++i) {
        pointsTF[i]->child(0).setActive(i != index);
        pointsTF[i]->child(1).setActive(i == index);
    }
}
