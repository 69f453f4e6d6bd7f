#include "engine/canvas/CanvasScaler.h"

#include "engine/SceneObject.h"
#include "engine/World.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/Rect.h"
#include "engine/input/Input.h"

#include <cmath>

static const Registered<CanvasScaler> registeredCanvasScaler;

void CanvasScaler::setMatch(float match) {
    match_ = match;
    fit();
}

void CanvasScaler::fit() {
    Rect* rect = object().rect();
    if (!rect) return;
    const Vec2 screen = world().input->screenSize();
    const Vec2 zoom = screen / reference_;
    // Between the two matches the zoom is their mean by proportion, so that twice and half cancel out.
    const float pixels = std::pow(zoom.x, 1 - match_) * std::pow(zoom.y, match_);
    rect->setPivot(Vec2(0.5F));
    rect->setSize(screen / pixels);
    object().setPosition(Interface::Center);
    object().setLocalScale(Interface::UnitsHigh / rect->size().y);
}
