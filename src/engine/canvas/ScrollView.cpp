/*
 * Moves a content rectangle inside its parent's rectangle, by a given position, by a finger or by
 * gliding on. All three end in `setOffset`, which works on the distance between the two lower left
 * corners. Drag callbacks move the content at once; `onLateFrame` then measures the speed, or
 * glides once the finger is gone, restores a given position after a change of size, and tells of a
 * new position last. The content's parent must have a rectangle, as it is used without a check.
 */
#include "engine/canvas/ScrollView.h"

#include "engine/SceneObject.h"
#include "engine/World.h"
#include "engine/canvas/Interface.h"
#include "engine/input/Input.h"

#include <algorithm>
#include <cmath>

static const Registered<ScrollView> registeredScrollView;

namespace {
constexpr float GlideLeft = 0.135F;  ///< of the speed after a second
constexpr float SlowestGlide = 1;    ///< units a second
constexpr float SpringBack = 12;     ///< how fast the content returns to its end
constexpr float Stretch = 0.55F;     ///< how willingly it is pulled beyond
constexpr float SmallestGap = 0.01F; ///< units that count as none
} // namespace

// ---------------------------------------------------------------- where the content stands

Vec2 ScrollView::offset() const {
    const Rect& view = *content->object().parent()->rect();
    return Vec2(content->object().localPosition()) + content->corner() - view.corner();
}

void ScrollView::setOffset(Vec2 offset) {
    const Vec3 at = content->anchored();
    // Moves by the difference, so the content's own anchors and pivot don't matter here.
    content->setAnchored(Vec3(Vec2(at) + offset - this->offset(), at.z));
}

Vec2 ScrollView::hidden() const { return content->size() - content->object().parent()->rect()->size(); }

Vec2 ScrollView::beyondEnds(Vec2 offset) const {
    // Content smaller than the view stands at the upper left.
    const Vec2 hidden = this->hidden();
    // With content 500 high in a view 200 high, y runs from -300 (top shown) to 0 (bottom shown).
    // With content 150 high both limits are 50, which holds it at the top.
    const Vec2 last(std::min(-hidden.x, 0.0F), -hidden.y), first(0, std::max(-hidden.y, 0.0F));
    const Vec2 gap = offset - glm::clamp(offset, last, first);
    return {horizontal && std::abs(gap.x) > SmallestGap ? gap.x : 0,
            vertical && std::abs(gap.y) > SmallestGap ? gap.y : 0};
}

// The exact comparison works because `givenAt_` was read back after the move, with any rounding
// already in it.
bool ScrollView::holds() const { return isGiven_ && Vec2(content->anchored()) == givenAt_; }

Vec2 ScrollView::position() const {
    if (holds()) return given_;
    const Vec2 offset = this->offset(), hidden = this->hidden();
    // An axis with nothing hidden reports left or top.
    Vec2 position(0, 1);
    for (int axis = 0; axis < 2; ++axis) {
        if (hidden[axis] <= SmallestGap) continue;
        const float part = -offset[axis] / hidden[axis];
        const float end = std::round(part);
        // Within the smallest gap of an end, the position is exactly 0 or 1 despite rounding.
        position[axis] = std::abs(part - end) * hidden[axis] < SmallestGap ? end : part;
    }
    return position;
}

void ScrollView::setPosition(Vec2 position) {
    speed_ = Vec2(0);
    given_ = position;
    // Kept so that `onLateFrame` notices a change of size and applies the same position again.
    givenHidden_ = hidden();
    isGiven_ = true;
    const Vec2 bigger = glm::max(givenHidden_, Vec2(0));
    // With 300 hidden, a position of 0.25 gives an offset of -75. Content lower than the view goes
    // to the top whatever y is given.
    setOffset({-position.x * bigger.x, givenHidden_.y > 0 ? -position.y * bigger.y : -givenHidden_.y});
    givenAt_ = Vec2(content->anchored());
}

// ---------------------------------------------------------------- pulling it about

Vec2 ScrollView::inView(Vec2 screenPoint) const {
    const Rect& view = *content->object().parent()->rect();
    // Measured in the view and not in the content, which moves along with the finger. If the view
    // is seen from its edge, the starting point is returned, which counts as no pull.
    return view.pointAt(Vec2(world().interface->toWorld(screenPoint))).value_or(pullFrom_);
}

void ScrollView::onDragStart(PointerEvent& event) {
    if (finger_) return;
    finger_ = event.finger;
    // Starts where the finger was before this event, so that its movement counts as part of the
    // pull.
    pullFrom_ = inView(event.position - event.movement);
    offsetFrom_ = offset();
    pulled_ = pulledBefore_ = speed_ = Vec2(0);
}

void ScrollView::onDrag(PointerEvent& event) {
    // Takes up a drag whose start was not handed on; while a finger is already pulling it does
    // nothing.
    onDragStart(event);
    if (finger_ != event.finger) return;
    pulled_ = inView(event.position) - pullFrom_;
    // Counted from the start of the drag, not from the last event, so a stretched content comes
    // back along the same way.
    Vec2 goal = offsetFrom_ + pulled_ * Vec2(horizontal, vertical);
    const Vec2 beyond = beyondEnds(goal);
    goal -= beyond;
    if (ends == Ends::Elastic) {
        const Vec2 view = content->object().parent()->rect()->size();
        // The farther the pull, the less it gives, and it stays below the view's size: 200 beyond
        // the end of a view of 200 shows as 200 * (1 - 1 / 1.55), about 71.
        goal += (1.0F - 1.0F / (glm::abs(beyond) * Stretch / view + 1.0F)) * view * glm::sign(beyond);
    }
    setOffset(goal);
}

void ScrollView::onDragEnd(PointerEvent& event) {
    if (finger_ == event.finger) letGo();
}

void ScrollView::letGo() {
    finger_.reset();
    // The speed was measured on both axes, so a locked one is cleared here.
    speed_ = inertia ? speed_ * Vec2(horizontal, vertical) : Vec2(0);
}

void ScrollView::onDisable() {
    finger_.reset();
    speed_ = Vec2(0);
}

void ScrollView::glide(float time) {
    const Vec2 offset = this->offset();
    const Vec2 beyond = beyondEnds(offset);
    Vec2 goal = offset;
    for (int axis = 0; axis < 2; ++axis) {
        if (beyond[axis] != 0) {
            speed_[axis] = 0;
            // The exponential makes the return independent of the frame rate: from 40 beyond,
            // about 33 are left after a sixtieth of a second. Less than half a unit snaps to the
            // end, and Clamped goes there at once.
            const float left = ends == Ends::Elastic ? beyond[axis] * std::exp(-SpringBack * time) : 0;
            goal[axis] += (std::abs(left) < 0.5F ? 0 : left) - beyond[axis];
        } else {
            speed_[axis] *= std::pow(GlideLeft, time);
            if (std::abs(speed_[axis]) < SlowestGlide) speed_[axis] = 0;
            // An elastic glide may run past the end; the next frame then stops it and springs
            // back.
            goal[axis] += speed_[axis] * time;
        }
    }
    if (ends == Ends::Clamped) goal -= beyondEnds(goal);
    if (goal != offset) setOffset(goal);
}

void ScrollView::onLateFrame() {
    const auto time = static_cast<float>(realFrameTime());
    // Who handed a drag on may be gone before its end.
    if (finger_) {
        const Finger* finger = world().input->finger(*finger_);
        if (!finger || finger->phase == Finger::Phase::Ended) letGo();
    }
    // Dividing by the frame's time needs it above zero. The newest speed weighs ten times that
    // time, so a frame of 0.02 seconds counts for a fifth.
    if (finger_ && time > 0) {
        // A finger that rests before it lets go leaves no speed.
        speed_ = glm::mix(speed_, (pulled_ - pulledBefore_) / time, std::min(time * 10, 1.0F));
        // In a frame without a drag event both are equal, which pulls the measured speed toward
        // zero.
        pulledBefore_ = pulled_;
    } else if (!holds()) {
        glide(time);
    }
    // Keeps the same position when the content or the view changes its size: at 0.25, growing from
    // 300 to 500 hidden moves the offset from -75 to -125.
    if (holds() && hidden() != givenHidden_) setPosition(given_);
    const Vec2 now = position();
    if (now == told_) return;
    // Noted before the callbacks run, so a position they set is told in the next frame and not
    // from within this one.
    told_ = now;
    guarded(this, "changed", [&] {
        if (changed) changed(now);
        call.run(*this);
    });
}

void ScrollView::apply(CanvasElement& element) const {
    // The area is upright, so a turned view clips to the box around it.
    if (const Rect* rect = object().rect()) element.clip = element.clip.within(rect->area());
}
