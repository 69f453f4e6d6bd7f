#include "engine/canvas/Button.h"

#include "engine/World.h"
#include "engine/canvas/Interface.h"

static const Registered<Button> registeredButton;

void Button::onClick(PointerEvent&) {
    if (call && (!letsThrough || letsThrough())) press();
}

void Button::apply(CanvasElement& element) const {
    if (world().interface->isPressed(object())) element.tint = element.tint * pressedTint;
}
