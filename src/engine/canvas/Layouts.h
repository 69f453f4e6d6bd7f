#pragma once
#include "engine/Component.h"
#include "engine/FieldList.h"
#include "engine/Maths.h"

/// The free edge inside a rectangle that is laid out.
struct Padding {
    float left = 0, right = 0, top = 0, bottom = 0;
    FIELDS(Padding, left, right, top, bottom)
};

/// Puts the children that are switched on in cells of one size, row by row from the upper left; each child fills its
/// cell. Done at the end of every frame; `arrange` does it at once.
class GridLayout final : public Component {
public:
    Vec2 cell{100}, spacing{0};
    Padding padding;
    int columns = 0;   ///< 0: as many as the width holds
    bool fits = false; ///< gives its own rectangle the height of the rows

    void arrange();
    void onLateFrame() override { arrange(); }

    FIELDS(GridLayout, cell, spacing, padding, columns, fits)
};

/// Puts the children that are switched on one after the other, from the left or from the top; each keeps its size.
class RowLayout final : public Component {
public:
    enum class Pack : int { Start, Middle, End };

    bool vertical = false;
    float spacing = 0;
    Padding padding;
    Pack pack = Pack::Start; ///< where they stand if there is room to spare
    bool fits = false;       ///< gives its own rectangle their length

    void arrange();
    void onLateFrame() override { arrange(); }

    FIELDS(RowLayout, vertical, spacing, padding, pack, fits)
};
