#pragma once
#include <cstdint>
#include <string_view>

/// What the tags of scene objects can say; most have none.
inline constexpr std::string_view Tags[] = {"Player", "Enemy", "Pet", "Box", "Boss", "Vehicle"};

/// The layers of scene objects: which cameras draw them, which rays see them, what is solid to what.
namespace Layers {

inline constexpr std::string_view Names[] = {"Default", "player",  "ground",  "Enemy",  "board",
                                             "Pet",     "Triggle", "Vehicle", "Bridge", "Shield"};

/// The number of a layer, or -1.
constexpr int number(std::string_view name) {
    int i = 0;
    for (std::string_view one : Names) {
        if (one == name) return i;
        ++i;
    }
    return -1;
}

/// A set of layers as bits.
using Mask = std::uint32_t;
inline constexpr Mask All = ~Mask{0};

constexpr Mask bit(int layer) { return Mask{1} << (static_cast<unsigned>(layer) % 32); }

template <class... Names>
constexpr Mask mask(Names... names) {
    return (bit(number(names)) | ...);
}

} // namespace Layers
