#pragma once
#include "engine/Maths.h"

#include <optional>

/// The space that something fills: a box whose edges are rounded by a radius. A ball is a point so rounded, a capsule
/// a line; a plain box has no radius.
struct Outline {
    Vec3 center{0};
    glm::mat3 axes{1}; ///< the box's own axes
    Vec3 half{0.5F};   ///< half its extent along each, without the rounding
    float radius = 0;

    Vec3 reach() const; ///< half the size of the upright box around it
    /// Of the sides that meet where `away` leaves it, the direction of the one that looks up most.
    Vec3 topSide(Vec3 away) const;
};

/// How far something is from an outline's surface.
struct Gap {
    float distance; ///< below 0 inside
    Vec3 away;      ///< the shortest way out
    bool isThrough; ///< it crosses the outline's core, not only the rounding
};

/// From an outline to a line through `center` that reaches `halfLine` to both sides; a zero one is a point.
Gap gapTo(const Outline& solid, Vec3 center, Vec3 halfLine = Vec3(0));

/// Where something that moves in a straight line comes up against an outline.
struct Strike {
    float share; ///< of its way, 0 to 1
    Vec3 away;
};

/// The line that moves is as thick as `radius`. Only what it moves toward stops it, so it always gets out.
std::optional<Strike> strikeOn(const Outline& solid, Vec3 center, Vec3 halfLine, float radius, Vec3 way);

bool overlap(const Outline& a, const Outline& b);
