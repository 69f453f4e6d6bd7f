#pragma once
#include "platform/PictureFile.h"

/// A picture a third as large, as sheets show it: nine pixels become one.
inline Picture smallPicture(const Picture& large) {
    constexpr int Part = 3, Bytes = 4;
    Picture small{large.width / Part, large.height / Part, {}};
    for (int y = 0; y < small.height; ++y)
        for (int i = 0; i < small.width * Bytes; ++i) {
            int sum = 0; // of the same colour
            for (int part = 0; part < Part * Part; ++part)
                sum += large.pixels[std::size_t(y * Part + part / Part) * large.width * Bytes +
                                    (i / Bytes * Part + part % Part) * Bytes + i % Bytes];
            small.pixels.push_back(sum / (Part * Part));
        }
    return small;
}
