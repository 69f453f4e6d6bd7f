#pragma once

/// How a change speeds up and slows down on its way.
enum class Ease : int {
    Default, ///< OutQuad: fast first, then softer
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InElastic,
    OutElastic,
    InOutElastic,
    InBack,
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce,
};

/// How far a change has come when a part of its time (0 to 1) is over: 0 at the start, exactly 1 at the end; elastic
/// and back curves shoot over in between.
double eased(Ease ease, double time);
