#include "engine/canvas/Slider.h"

#include "engine/SceneObject.h"
#include "engine/World.h"
#include "engine/canvas/Interface.h"

#include <algorithm>

static const Registered<Slider> registeredSlider;

void Slider::setValue(float value) {
    value = std::clamp(value, min_, std::max(min_, max_));
    if (value == value_) return;
    value_ = value;
    show();
    guarded(this, "changed", [&] {
        if (changed) changed(value_);
        call.run(*this, static_cast<int>(value_));
    });
}

void Slider::setRange(float min, float max) {
    min_ = min;
    max_ = max;
    setValue(value_);
    show();
}

void Slider::follow(const PointerEvent& event) {
    const Rect* rect = object().rect();
    const auto at = rect->pointAt(Vec2(world().interface->toWorld(event.position)));
    if (!at) return;
    const Vec2 part = (*at - rect->corner()) / rect->size();
    setValue(min_ + (max_ - min_) * std::clamp(vertical ? part.y : part.x, 0.0F, 1.0F));
}

void Slider::show() const {
    const float part = max_ > min_ ? (value_ - min_) / (max_ - min_) : 0;
    if (fill) {
        if (fill->fill == Image::Fill::Whole) fill->fill = vertical ? Image::Fill::Up : Image::Fill::Right;
        fill->fillAmount = part;
    }
    if (handle) {
        const Vec2 at = vertical ? Vec2(0.5F, part) : Vec2(part, 0.5F);
        handle->setAnchors(at, at);
    }
}
