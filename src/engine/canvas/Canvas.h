#pragma once
#include "engine/canvas/CanvasPart.h"

/// A surface with an order of its own: what stands on a canvas of a higher order covers the rest. Inside one canvas,
/// children cover their parent and later siblings the earlier ones.
class Canvas final : public CanvasPart {
public:
    int order = 0;
    bool ownOrder =
        false; ///< a canvas inside another one follows it unless this is set; the outermost always has its own

    /// Whether it stands in the world by itself, not inside another canvas.
    bool isOutermost() const;

    void apply(CanvasElement& element) const override;

    FIELDS(Canvas, order, ownOrder)

protected:
    void objectShown() override;
};
