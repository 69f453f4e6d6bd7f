#pragma once
#include "engine/canvas/CanvasPart.h"

/// Fades its object and all below it as one, or takes them out of reach of the fingers.
class Group final : public CanvasPart {
public:
    float alpha = 1;
    bool takesInput = true;

    void apply(CanvasElement& element) const override {
        element.tint.a *= glm::clamp(alpha, 0.0F, 1.0F);
        element.takesInput = element.takesInput && takesInput;
    }

    FIELDS(Group, alpha, takesInput)
};
