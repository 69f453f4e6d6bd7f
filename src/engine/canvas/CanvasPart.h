#pragma once
#include "engine/ComponentType.h"
#include "engine/Maths.h"

class Graphic;

/// An upright rectangle in the plane of the canvas, in world units.
struct CanvasArea {
    Vec2 min{-1e9F}, max{1e9F};

    bool contains(Vec2 point) const {
        return point.x >= min.x && point.y >= min.y && point.x <= max.x && point.y <= max.y;
    }
    CanvasArea within(const CanvasArea& other) const { return {glm::max(min, other.min), glm::min(max, other.max)}; }
};

/// An image or text as it appears: itself, and what it gets from everything above it.
struct CanvasElement {
    const Graphic* graphic = nullptr;
    int order = 0;          ///< of its canvas; models and particles that stand among canvases count on the same scale
    int place = 0;          ///< among those of its order
    Color tint;             ///< on top of its own colour; the alpha holds the groups' transparency
    CanvasArea clip;        ///< nothing of it shows outside, and no touch reaches it there
    bool takesInput = true; ///< what the groups say; the graphic has its own flag
    float growth = 1;       ///< of its picture alone, about the world's origin, and then how far it is
    Vec2 shift{0};          ///< moved; fingers find it in its place

    /// Lets the picture grow about a point of the canvas.
    void grow(float by, Vec2 about) {
        shift += growth * (1 - by) * about;
        growth *= by;
    }
};

/// A component that has a say in how its object and all below it appear on the canvas. Its object needs a `Rect`.
class CanvasPart : public Component {
public:
    /// Changes what the object and all below it get.
    virtual void apply(CanvasElement&) const {}
    /// Itself, if it is something to see.
    virtual const Graphic* graphic() const { return nullptr; }

protected:
    void objectShown() override;
};

/// Something that shows on the canvas: an image or a text. It fills its object's rectangle; of several on one object
/// the later ones cover the earlier.
class Graphic : public CanvasPart {
public:
    Color color;
    bool takesInput = true; ///< touches end here, and go to who handles them on this object or above

    const Graphic* graphic() const override { return this; }

    FIELDS(Graphic, color, takesInput)
};
