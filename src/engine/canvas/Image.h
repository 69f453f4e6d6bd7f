#pragma once
#include "engine/canvas/CanvasPart.h"
#include "engine/canvas/Sprite.h"

/// A picture that fills its rectangle: a sprite, or without one a plain plate in its colour. It can show a part of
/// itself, as bars and cool-downs do.
class Image final : public Graphic {
public:
    /// Which way it fills up.
    enum class Fill : int { Whole, Right, Left, Up, Down, Clockwise, CounterClockwise };

    Asset<Sprite> sprite;
    Fill fill = Fill::Whole;
    float fillAmount = 1; ///< from 0 to 1; counts unless the whole shows

    /// Gives the rectangle the sprite's own size.
    void takeNaturalSize();

    FIELDS(Image, sprite, fill, fillAmount)
};
