#include "engine/canvas/Button.h"

#include "engine/World.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/Rect.h"

#include <algorithm>
#include <cmath>

static const Registered<Button> registeredButton;

void Button::onClick(PointerEvent&) {
    clickedAt_ = world().clock.realTime();
    if (call && (!letsThrough || letsThrough())) press();
}

void Button::apply(CanvasElement& element) const {
    constexpr float Swing = 0.22F;                // seconds until it stands still again
    constexpr float Depth = 10, MostPart = 0.08F; // how much narrower it gets, also as a part of its width
    const bool isPressed = world().interface->isPressed(object());
    if (isPressed) element.tint = element.tint * pressedTint;
    const auto since = static_cast<float>(world().clock.realTime() - clickedAt_) / Swing;
    if (pressedTint == Color{1} || (!isPressed && since >= 1)) return;
    const float swing = isPressed ? 1 : (1 - since) * std::cos(1.5F * glm::pi<float>() * since);
    const Rect& rect = *object().rect();
    const float depth = std::min(Depth / std::max(rect.size().x, 1.0F), MostPart);
    element.grow(1 - depth * swing, Vec2(object().toWorld(Vec3(rect.corner() + rect.size() / 2.0F, 0))));
}
