#pragma once
#include "engine/canvas/CanvasPart.h"
#include "engine/canvas/Rect.h"
#include "engine/content/ContentCall.h"

#include <functional>
#include <optional>

/// Shows a part of something bigger, which the player pulls about. Nothing of it shows or takes touches outside the
/// view's rectangle.
///
/// Code may hand a drag on to it: `onDragStart`, `onDrag` and `onDragEnd` with the event it got itself.
class ScrollView final : public CanvasPart {
public:
    enum class Ends : int { Elastic, Clamped };

    Need<Rect> content; ///< what moves; the rectangle of its parent is the view
    bool horizontal = true, vertical = true;
    Ends ends = Ends::Elastic;
    bool inertia = true; ///< glides on when let go
    ContentCall call;    ///< at each change of the position
    std::function<void(Vec2 position)> changed;

    /// From 0 (left, bottom) to 1 (right, top). Reads back exactly what was given until the content is moved by other
    /// means. A change is told in a later step, once.
    Vec2 position() const;
    void setPosition(Vec2 position);
    void setHorizontal(float x) { setPosition({x, position().y}); }
    void setVertical(float y) { setPosition({position().x, y}); }

    void onCreate() override { told_ = position(); }
    void onDisable() override;
    void onLateFrame() override;
    void onPointerDown(PointerEvent&) override { speed_ = Vec2(0); }
    void onDragStart(PointerEvent& event) override;
    void onDrag(PointerEvent& event) override;
    void onDragEnd(PointerEvent& event) override;

    void apply(CanvasElement& element) const override;

    FIELDS(ScrollView, content, horizontal, vertical, ends, inertia, call)

private:
    Vec2 offset() const; ///< from the view's lower left corner to the content's
    void setOffset(Vec2 offset);
    Vec2 hidden() const; ///< how much bigger the content is than the view
    Vec2 beyondEnds(Vec2 offset) const;
    Vec2 inView(Vec2 screenPoint) const;
    bool holds() const; ///< the content still stands where `setPosition` put it
    void letGo();
    void glide(float time);

    Vec2 given_{0}, givenAt_{0}, givenHidden_{0};
    bool isGiven_ = false;
    Vec2 told_{0};

    std::optional<int> finger_; ///< the one that pulls
    Vec2 pullFrom_{0}, offsetFrom_{0}, pulled_{0}, pulledBefore_{0};
    Vec2 speed_{0}; ///< units a second
};
