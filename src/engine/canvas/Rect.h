#pragma once
#include "engine/Component.h"
#include "engine/FieldList.h"
#include "engine/Maths.h"

#include <optional>
#include <vector>

class CanvasPart;
struct CanvasArea;

/// The rectangle of an interface object. Its corners are held at two anchors in the parent's rectangle (0 to 1 from the
/// lower left); it follows when the parent changes its size. Lengths are in the canvas's reference units.
class Rect final : public Component {
public:
    /// The usual anchors, for content: `"anchor": "TopRight"`.
    enum class Anchor : int {
        Free, ///< `anchorMin` and `anchorMax` count
        Center,
        Left,
        Right,
        Top,
        Bottom,
        TopLeft,
        TopRight,
        BottomLeft,
        BottomRight,
        Fill,       ///< all of the parent; `size` is added
        FillWidth,  ///< its width, at mid height
        FillHeight, ///< its height, in the middle
        FillTop,    ///< its width, at the top
        FillBottom,
    };

    Vec2 size() const;
    void setSize(Vec2 size);

    /// Where the pivot stands, seen from the anchor; z is the depth toward the viewer's far side.
    Vec3 anchored() const;
    void setAnchored(Vec3 position);
    void setAnchored(Vec2 position) { setAnchored(Vec3(position, anchored().z)); }

    Vec2 pivot() const { return pivot_; }
    void setPivot(Vec2 pivot);
    void setAnchors(Vec2 min, Vec2 max);

    /// The lower left corner in the object's own space.
    Vec2 corner() const { return -pivot_ * size(); }
    bool contains(Vec2 localPoint) const;

    /// The point of this rectangle, in the object's own space, that the viewer sees at a place of the canvas plane (in
    /// world units); nothing when it is scaled to nothing or seen from its edge.
    std::optional<Vec2> pointAt(Vec2 place) const;
    bool covers(Vec2 place) const;
    /// The upright area of the canvas plane that holds it.
    CanvasArea area() const;

    FIELDS(Rect, anchor_, anchorMin_, anchorMax_, pivot_, at_, size_)

private:
    friend class CanvasPart;
    friend class ContentReader;
    friend class Interface;
    friend class Objects;
    friend class SceneObject;

    const Rect* parentRect() const;
    Vec2 anchorPoint() const; ///< in the parent's space
    void takeAnchor();        ///< turns `anchor` into the two corners
    void layOut();            ///< puts the object and all below where the anchors say
    void wasMoved();          ///< the object got a new local position by another way

    Anchor anchor_ = Anchor::Center;
    Vec2 anchorMin_{0.5F}, anchorMax_{0.5F};
    Vec2 pivot_{0.5F};
    Vec2 at_{0};
    Vec2 size_{100};                     ///< on top of what lies between the anchors
    std::vector<Ref<CanvasPart>> parts_; ///< what else of the canvas is on this object
};
