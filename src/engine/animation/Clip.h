#pragma once
#include "engine/animation/Curve.h"
#include "engine/content/ContentCall.h"

#include <string>
#include <vector>

/// How the parts of a body move over some seconds. Kept in the graph that plays it or in a file of "clips/":
///
///     { "length": 0.8,
///       "parts": {
///         "LegLeft": { "turn": { "0": [30, 0, 0], "0.4": [-30, 0, 0], "0.8": [30, 0, 0] } },
///         "Sword": { "move": { … }, "scale": { … }, "show": { "0.2": true, "0.6": false } } },
///       "calls": { "0.3": "PetSkill.SetEnd", "0.5": { "FadeHide.SetHide": true, "Horn.Blow": "loud" } } }
///
/// All is told from how the part was laid out: a move is added to its place, a turn to its rotation, a scale is a
/// factor. So bodies of other proportions share a clip, and one that lacks a part leaves it out.
///
/// A clip of walking names a leg on which it does: "steps": "LegRight". Then the standing foot keeps its place on the
/// road, however fast the body goes and however long its legs are.
///
/// What happens at a time, a part going on or off or a call, happens once each time the clip passes it, in order,
/// however few frames there are.
struct Clip {
    struct Track {
        std::string part; ///< an object below the animator's; "." is the animator's own
        Keys<Vec3> move, turn, scale;
    };
    struct Cue {
        enum Does : std::int8_t { LayOut, Hide, Show, Call };

        double time;
        Does does;
        int track = -1; ///< whose part goes on, off, or as it was laid out
        ContentCall call;
        int number = 0; ///< the call's argument, as a button gives it
        std::string text;
    };

    double length = 0; ///< seconds; unless it is given, up to the last key
    std::vector<Track> tracks;
    std::vector<Cue> cues; ///< in order of time
    int steps = -1;        ///< the track of the leg on which it walks

    /// Plays what was drawn for some moments at others, and all between them in proportion.
    void stretch(const std::vector<double>& drawn, const std::vector<double>& played);

    /// The rounds that are over when the body has walked on, told in lengths of its leg.
    double stepOn(double rounds, float way) const;

    static Asset<Clip> load(const std::string& name);
};

void readValue(const Json& from, Clip& value, ContentReader& reader);
