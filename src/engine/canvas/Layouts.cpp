/*
 * Places the shown children of an object by their rectangles, in a grid or in a row. Both layouts
 * measure first, then resize the object's own rectangle if `fits` is set, and place the children
 * last, because places are counted down from that rectangle's upper edge. Sizes and positions are
 * written only when they differ, since this runs every frame.
 */
#include "engine/canvas/Layouts.h"

#include "engine/SceneObject.h"
#include "engine/canvas/Rect.h"

#include <algorithm>

static const Registered<GridLayout, RowLayout> registeredGridLayout;

namespace {

template <class Call>
void eachShown(const SceneObject& object, Call&& call) {
    for (std::size_t i = 0; i < object.childCount(); ++i)
        if (SceneObject& child = object.child(i); child.isSwitchedOn() && child.rect()) call(child, *child.rect());
}

/// Puts a child's upper left corner at a place measured right and down from its parent's.
void put(SceneObject& child, const Rect& parent, Vec2 place) {
    const Rect& rect = *child.rect();
    // Places count down but the space counts up: in a parent 200 high whose corner is at -100, a
    // child 50 high at place 0 gets its lower edge at 50.
    const Vec2 corner = parent.corner() + Vec2(place.x, parent.size().y - place.y - rect.size().y);
    const Vec3 at(corner - rect.corner(), child.localPosition().z);
    if (at != child.localPosition()) child.setLocalPosition(at);
}

void resize(Rect& rect, Vec2 size) {
    // Setting a size lays out everything below again, so rounding differences must not trigger it.
    if (glm::any(glm::greaterThan(glm::abs(rect.size() - size), Vec2(0.001F)))) rect.setSize(size);
}

} // namespace

void GridLayout::arrange() {
    Rect* own = object().rect();
    if (!own) return;
    const Vec2 step = cell + spacing;
    // A row has one gap fewer than cells, so one is added before dividing: width 320, cells of 100
    // and gaps of 10 give 330 / 110 = 3. The small addition below keeps rounding from making that
    // 2.
    const float room = own->size().x - padding.left - padding.right + spacing.x;
    const int inRow = columns > 0 ? columns : std::max(1, static_cast<int>(room / step.x + 0.001F));
    if (fits) {
        int count = 0;
        eachShown(object(), [&](SceneObject&, Rect&) { ++count; });
        // Rounds up: 7 children, 3 in a row, make 3 rows.
        const int rows = (count + inRow - 1) / inRow;
        const float height = static_cast<float>(rows) * step.y - (rows > 0 ? spacing.y : 0);
        resize(*own, {own->size().x, padding.top + height + padding.bottom});
    }
    int i = 0;
    eachShown(object(), [&](SceneObject& child, Rect& rect) {
        resize(rect, cell);
        put(child, *own, Vec2(padding.left, padding.top) + step * Vec2(i % inRow, i / inRow));
        ++i;
    });
}

void RowLayout::arrange() {
    Rect* own = object().rect();
    if (!own) return;
    const int along = vertical ? 1 : 0;
    const Vec2 before(padding.left, padding.top), after(padding.right, padding.bottom);
    // Takes back the gap that the last child adds; without children the length is raised to 0
    // below.
    float length = -spacing;
    eachShown(object(), [&](SceneObject&, Rect& rect) { length += rect.size()[along] + spacing; });
    length = std::max(length, 0.0F);
    if (fits) {
        Vec2 size = own->size();
        size[along] = before[along] + length + after[along];
        resize(*own, size);
    }
    const Vec2 room = own->size() - before - after;
    Vec2 place = before;
    // Start, Middle and End take 0, 1 or 2 halves of the spare room. It is negative when the
    // children are too long, so Middle and End then begin before the padding.
    place[along] += (room[along] - length) * static_cast<float>(pack) / 2;
    eachShown(object(), [&](SceneObject& child, Rect& rect) {
        place[1 - along] = before[1 - along] + (room[1 - along] - rect.size()[1 - along]) / 2;
        put(child, *own, place);
        place[along] += rect.size()[along] + spacing;
    });
}
