#pragma once
#include "engine/canvas/CanvasPart.h"

#include <string>
#include <string_view>
#include <vector>

/// Words on the canvas. `<color=#ff8000>…</color>` colours a part of them, also with #rrggbbaa, quotes or a plain name
/// ("orange").
class Text final : public Graphic {
public:
    enum class Align : int {
        Center,
        Left,
        Right,
        Top,
        Bottom,
        TopLeft,
        TopRight,
        BottomLeft,
        BottomRight,
    };

    std::string text;
    float size = 24; ///< height of a line in reference units
    Align align = Align::Center;
    bool wrap = true;     ///< goes on in a new line where the rectangle ends
    bool bestFit = false; ///< is drawn smaller until all of it fits the rectangle

    struct Run {
        std::string_view text;
        Color color;
    };
    /// The text without its marks, in pieces of one colour; good until the text changes.
    void runs(std::vector<Run>& out) const;
    std::vector<Run> runs() const;

    FIELDS(Text, text, size, align, wrap, bestFit)
};
