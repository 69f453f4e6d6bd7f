#pragma once
#include "engine/canvas/Image.h"

/// The sprites of the digits, by which numbers are drawn. Content names their family: "number" for "number/0" to
/// "number/9".
struct DigitSprites {
    std::array<Asset<Sprite>, 10> sprites;

    enum class Order { HighestFirst, UnitsFirst };

    /// Shows a number on a row of images and hides the ones left over. What needs more digits than there are shows as
    /// the highest number that fits; 0 shows none.
    void Show(const std::vector<Ref<Image>>& images, int number, Order order = Order::HighestFirst) const;
};

void readValue(const Json& from, DigitSprites& value, ContentReader& reader);
