#pragma once
/// Vectors, rotations and colours. The space is left-handed with y up: without a rotation an object looks along +z,
/// its right is +x, and yaw +90° turns +z into +x. Angles are in degrees.

#include <optional>
#include <string_view>

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Mat4 = glm::mat4;
using Quat = glm::quat;

/// Red, green, blue and alpha from 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Color&) const = default;
    Color operator+(const Color& o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
    Color operator-(const Color& o) const { return {r - o.r, g - o.g, b - o.b, a - o.a}; }
    Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    Color operator*(float f) const { return {r * f, g * f, b * f, a * f}; }
    Color operator/(float f) const { return {r / f, g / f, b / f, a / f}; }
    Color& operator+=(const Color& o) { return *this = *this + o; }
};

/// From "#rrggbb" or "#rrggbbaa"; nothing when the text is neither.
std::optional<Color> colorFrom(std::string_view text);

inline constexpr Vec3 Right{1, 0, 0};
inline constexpr Vec3 Up{0, 1, 0};
inline constexpr Vec3 Forward{0, 0, 1};
inline constexpr Quat NoRotation{1, 0, 0, 0};

/// The rotation that turns about z, then x, then y by the given degrees.
Quat fromAngles(Vec3 degrees);
/// Degrees about x, y and z, each from 0 to 360, that `fromAngles` turns into this rotation again.
Vec3 toAngles(Quat rotation);

/// Looks along a direction with the head toward `up`. Along +z this is exactly `NoRotation`; a zero direction gives
/// `otherwise`.
Quat lookAlong(Vec3 direction, Quat otherwise = NoRotation, Vec3 up = Up);

/// The angle between two directions, 0 to 180; 0 when one of them is zero.
float angleBetween(Vec3 a, Vec3 b);

/// The one test for "looks toward screen right": less than 90° from +z, with a tolerance for rounding.
bool facesRight(Vec3 forward);

/// The value moved toward a goal by at most `step`.
float moveToward(float value, float goal, float step);
Vec3 moveToward(Vec3 value, Vec3 goal, float step);

/// Between two values, with t held in 0 to 1.
template <class T>
T blend(const T& from, const T& to, float t) {
    return from + (to - from) * glm::clamp(t, 0.0F, 1.0F);
}
inline Quat blend(const Quat& from, const Quat& to, float t) { return glm::slerp(from, to, glm::clamp(t, 0.0F, 1.0F)); }
