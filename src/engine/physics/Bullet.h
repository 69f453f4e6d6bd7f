#pragma once
/// Our vectors and outlines as Bullet takes them.
#include "engine/physics/Outline.h"

#include <LinearMath/btTransform.h>

inline btVector3 toBullet(Vec3 v) { return {v.x, v.y, v.z}; }

inline btTransform poseOf(const Outline& outline) {
    const glm::mat3& m = outline.axes;
    const btMatrix3x3 turn(m[0].x, m[1].x, m[2].x, m[0].y, m[1].y, m[2].y, m[0].z, m[1].z, m[2].z);
    return btTransform(turn, toBullet(outline.center));
}
