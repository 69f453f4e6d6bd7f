#pragma once
#include "engine/animation/Curve.h"

#include <string>
#include <utility>
#include <vector>

/// How the parts of a body move over some seconds. Kept in the graph that plays it or in a file of "clips/":
///
///     { "length": 0.8, "parts": {
///         "LegLeft": { "turn": { "0": [30, 0, 0], "0.4": [-30, 0, 0], "0.8": [30, 0, 0] } },
///         "Sword": { "move": { … }, "scale": { … }, "show": { "0.2": true, "0.6": false } } } }
///
/// All is told from how the part was laid out: a move is added to its place, a turn to its rotation, a scale is a
/// factor. So bodies of other proportions share a clip, and one that lacks a part leaves it out.
struct Clip {
    struct Track {
        std::string part; ///< an object below the animator's; "." is the animator's own
        Keys<Vec3> move, turn, scale;
        std::vector<std::pair<double, bool>> show; ///< switched at these times; as laid out before the first
    };

    double length = 0; ///< seconds; unless it is given, up to the last key
    std::vector<Track> tracks;

    static Asset<Clip> load(const std::string& name);
};

void readValue(const Json& from, Clip& value, ContentReader& reader);
