#include "engine/effects/Ease.h"

#include <cmath>
#include <numbers>

namespace {

using std::numbers::pi;

double bounce(double t) {
    struct Hop {
        double end, middle, floor;
    };
    static constexpr Hop hops[] = {{4, 0, 0}, {8, 6, 0.75}, {10, 9, 0.9375}, {11, 10.5, 0.984375}};
    for (const Hop& hop : hops)
        if (t * 11 < hop.end) return 7.5625 * std::pow(t - hop.middle / 11, 2) + hop.floor;
    return 1;
}

/// Each curve as it speeds up, in the order of `Ease`. The other two ways are made of it.
double (*const curves[])(double) = {
    [](double t) { return 1 - std::cos(t * pi / 2); },
    [](double t) { return t * t; },
    [](double t) { return t * t * t; },
    [](double t) { return t * t * t * t; },
    [](double t) { return t * t * t * t * t; },
    [](double t) { return std::pow(2, 10 * (t - 1)); },
    [](double t) { return 1 - std::sqrt(1 - t * t); },
    [](double t) { return -std::pow(2, 10 * (t - 1)) * std::sin((t - 1.075) * 2 * pi / 0.3); },
    [](double t) { return t * t * (2.70158 * t - 1.70158); },
    [](double t) { return 1 - bounce(1 - t); },
};

} // namespace

double eased(Ease ease, double time) {
    if (time <= 0) return 0;
    if (time >= 1) return 1;
    if (ease == Ease::Default) ease = Ease::OutQuad;
    if (ease == Ease::Linear) return time;
    const int place = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
    const auto speedUp = curves[place / 3];
    switch (place % 3) {
    case 0: return speedUp(time);
    case 1: return 1 - speedUp(1 - time);
    default: return time < 0.5 ? speedUp(time * 2) / 2 : 1 - speedUp(2 - time * 2) / 2;
    }
}
