/*
 * Works out where an interface rectangle lies and how big it is from its parent's rectangle, and
 * finds which of its points lies at a place of the canvas. The anchors, the offset `at_` and the
 * extra size `size_` are what is kept; the object's local position is derived from them. Setters
 * therefore change these values and then lay out again, while `wasMoved` goes the other way and
 * derives the offset from the position.
 */
#include "engine/canvas/Rect.h"

#include "engine/SceneObject.h"
#include "engine/canvas/CanvasPart.h"

static const Registered<Rect> registeredRect;

const Rect* Rect::parentRect() const { return object().parent() ? object().parent()->rect() : nullptr; }

Vec2 Rect::size() const {
    if (anchorMin_ == anchorMax_) return size_;
    const Rect* parent = parentRect();
    return size_ + (parent ? parent->size() * (anchorMax_ - anchorMin_) : Vec2(0));
}

void Rect::setSize(Vec2 size) {
    // Only the extra size changes, not the parent's share: filling a parent 800 wide with an extra
    // of -20 gives 780, and asking for 700 makes the extra -100.
    size_ += size - this->size();
    layOut();
}

Vec2 Rect::anchorPoint() const {
    const Rect* parent = parentRect();
    // The pivot chooses the point between the two anchors; when they coincide it makes no
    // difference.
    return parent ? parent->corner() + parent->size() * glm::mix(anchorMin_, anchorMax_, pivot_) : Vec2(0);
}

Vec3 Rect::anchored() const { return {at_, object().localPosition().z}; }

void Rect::setAnchored(Vec3 position) {
    at_ = position;
    // Children need no new layout: their places depend on this rectangle's size and pivot, not on
    // where it stands.
    object().placeLocally(Vec3(anchorPoint() + at_, position.z));
}

void Rect::setPivot(Vec2 pivot) {
    pivot_ = pivot;
    layOut();
}

void Rect::setAnchors(Vec2 min, Vec2 max) {
    // Any other value would let `takeAnchor` overwrite the two corners set here.
    anchor_ = Anchor::Free;
    anchorMin_ = min;
    anchorMax_ = max;
    layOut();
}

bool Rect::contains(Vec2 localPoint) const {
    const Vec2 from = localPoint - corner();
    const Vec2 extent = size();
    return from.x >= 0 && from.y >= 0 && from.x <= extent.x && from.y <= extent.y;
}

std::optional<Vec2> Rect::pointAt(Vec2 place) const {
    const Mat4& matrix = object().matrix();
    // The x and y axes as seen along z. Depth is dropped, so a tilted rectangle is undone as it
    // appears, not as it stands.
    const glm::mat2 seen{Vec2(matrix[0]), Vec2(matrix[1])};
    if (std::abs(glm::determinant(seen)) < 1e-9F) return {};
    return glm::inverse(seen) * (place - Vec2(matrix[3]));
}

bool Rect::covers(Vec2 place) const {
    const std::optional<Vec2> point = pointAt(place);
    return point && contains(*point);
}

CanvasArea Rect::area() const {
    const Vec2 from = corner(), extent = size();
    // Starts inside out, so that the first corner replaces both limits. All four corners are
    // needed because the object may be turned.
    CanvasArea area{Vec2(1e9F), Vec2(-1e9F)};
    for (const Vec2 part : {Vec2(0, 0), Vec2(1, 0), Vec2(0, 1), Vec2(1, 1)}) {
        const Vec2 at = object().toWorld(Vec3(from + extent * part, 0));
        area = {glm::min(area.min, at), glm::max(area.max, at)};
    }
    return area;
}

void Rect::takeAnchor() {
    struct Corners {
        Vec2 min, max;
    };
    static constexpr auto point = [](float x, float y) { return Corners{{x, y}, {x, y}}; };
    // Indexed by the value of Anchor, so the order must match the enum; the empty first entry
    // stands for Free and is not read.
    static const Corners corners[] = {
        {},
        point(0.5F, 0.5F),
        point(0, 0.5F),
        point(1, 0.5F),
        point(0.5F, 1),
        point(0.5F, 0),
        point(0, 1),
        point(1, 1),
        point(0, 0),
        point(1, 0),
        {{0, 0}, {1, 1}},
        {{0, 0.5F}, {1, 0.5F}},
        {{0.5F, 0}, {0.5F, 1}},
        {{0, 1}, {1, 1}},
        {{0, 0}, {1, 0}},
    };
    if (anchor_ == Anchor::Free) return;
    anchorMin_ = corners[static_cast<int>(anchor_)].min;
    anchorMax_ = corners[static_cast<int>(anchor_)].max;
}

void Rect::layOut() {
    SceneObject& own = object();
    // Comes before the children, so that the whole branch is placed from the top down. The branch
    // ends at a child without a rectangle.
    own.placeLocally(Vec3(anchorPoint() + at_, own.localPosition().z));
    for (std::size_t i = 0; i < own.childCount(); ++i)
        if (Rect* child = own.child(i).rect()) child->layOut();
}

// Without this the next layout would put the object back at its old offset.
void Rect::wasMoved() { at_ = Vec2(object().localPosition()) - anchorPoint(); }
