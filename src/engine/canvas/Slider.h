#pragma once
#include "engine/canvas/CanvasPart.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Rect.h"
#include "engine/content/ContentCall.h"

#include <functional>

/// A bar that shows a value between two others; the player can set it by touch.
class Slider final : public CanvasPart {
public:
    Ref<Image> fill;  ///< filled as far as the value says
    Ref<Rect> handle; ///< stands at the value
    bool vertical = false;
    bool takesInput = true; ///< off for a bar that only shows: touches go through it
    ContentCall call;       ///< at each change
    std::function<void(float value)> changed;

    float value() const { return value_; }
    float min() const { return min_; }
    float max() const { return max_; }
    void setValue(float value); ///< held between the ends
    void setRange(float min, float max);
    void setMax(float max) { setRange(min_, max); }

    void onEnable() override { show(); }
    void onPointerDown(PointerEvent& event) override { follow(event); }
    void onDrag(PointerEvent& event) override { follow(event); }
    void apply(CanvasElement& element) const override { element.takesInput = element.takesInput && takesInput; }

    FIELDS(Slider, fill, handle, vertical, takesInput, call, value_, min_, max_)

private:
    void follow(const PointerEvent& event);
    void show() const;

    float value_ = 0, min_ = 0, max_ = 1;
};
