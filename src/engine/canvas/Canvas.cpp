#include "engine/canvas/Canvas.h"

#include "engine/SceneObject.h"
#include "engine/World.h"
#include "engine/canvas/Interface.h"

static const Registered<Canvas> registeredCanvas;

bool Canvas::isOutermost() const { return !object().parent() || !object().parent()->rect(); }

void Canvas::apply(CanvasElement& element) const {
    if (ownOrder || isOutermost()) element.order = order;
}

void Canvas::objectShown() {
    CanvasPart::objectShown();
    world().interface->add(*this);
}
