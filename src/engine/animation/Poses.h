#pragma once
#include "engine/Field.h"

/// A clip can be told in poses of the whole body instead of part by part. The graph holds those that come again:
///
///     "poses": { "Guard": { "Hips": { "move": [0, -0.05, 0] }, "Body": [14, 12, 0], "LegLeft": 26 }, … },
///     "clips": { "Cut": { "poses": { "0": "High", "0.09 0.12": "Down", "0.15": ["Down", { "Body": [38, -44, 0] }],
///                                    "0.3": "Guard" } },
///                "Walk": { "poses": { "0 0.6": "Step", "0.3": "~Step" } } }
///
/// Three numbers turn a part, one turns it about x. A key may hold several times. A list lays poses over each other,
/// "~" exchanges left and right. What a pose leaves out is as laid out. "parts" can add to this and goes before it.
///
/// Gives the clip with "parts" alone.
Json withoutPoses(const Json& clip, const Json& poses, ContentReader& reader);
