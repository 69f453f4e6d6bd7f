#pragma once
#include "engine/canvas/Text.h"
#include "platform/Frame.h"

#include <string_view>

class Image;
class Sheet;
struct CanvasElement;
struct SpriteShape;

/// Turns the images and texts of the canvases into flat things.
class CanvasDrawing {
public:
    CanvasDrawing(Sheet& sheet, std::vector<Flat>& flats) : sheet_(sheet), flats_(flats) {}

    /// How a camera shows the canvas.
    struct Lens {
        Mat4 matrix;
        Vec2 screen;
        float pixels;   ///< of one world unit, where the element is
        bool isUpright; ///< letters can be put on whole pixels
    };
    void add(const CanvasElement& element, const Lens& lens);

private:
    struct Letter {
        char32_t letter;
        Ink color;
        float width; ///< as a part of the size
    };
    struct Line {
        std::size_t from, to;
        float width;
    };

    void addImage(const Image& image);
    void addShape(const SpriteShape& shape, Vec2 size, float edgeHeight, float growth = 0);
    void addText(const Text& text);

    void read(std::string_view text, const Color& color);
    float breakLines(float width); ///< all in parts of the letter size; the widest line
    void putLines(float size, Vec2 corner, Vec2 extent, Vec2 align);
    Flat* put(Flat::Kind kind, Vec2 from, Vec2 to, Vec4 inside, const Ink& color, float angle = 0);

    Sheet& sheet_;
    std::vector<Flat>& flats_;

    // The element at work, its lengths in its own units.
    const CanvasElement* element_ = nullptr;
    const Lens* lens_ = nullptr;
    Mat4 matrix_{1};
    Vec2 middle_{0};
    Color tint_;
    float pixel_ = 1; ///< size of one on the screen
    Vec4 window_{0};  ///< what the fill shows: left, bottom, right, top
    float wedge_ = 2; ///< the same for a round one, as `Flat::wedge`
    std::vector<Text::Run> runs_;
    std::vector<Letter> letters_;
    std::vector<Line> lines_;
};
