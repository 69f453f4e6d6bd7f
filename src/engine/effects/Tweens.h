#pragma once
/// Tweens: values that change smoothly by themselves, one readable call each.
///
///     tweenLocalMove(object(), home + Vec3(0, 1, 0), 0.5).ease(Ease::InOutSine).loops(-1, LoopType::Yoyo);
///     tweenField(*group, &Group::alpha, 0, 0.3).inRealTime().onEnd([panel = Ref(this)] { panel->close(); });
///
/// A tween starts from the value it finds at its first step, later in the frame of the call, and ends with exactly the
/// given one. It goes on while its target is hidden and ends silently when the target is gone. Tweens of different axes
/// run side by side.

#include "engine/Maths.h"
#include "engine/Ref.h"
#include "engine/effects/Ease.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class Animator;
class Camera;
class Drawable;
class Rect;
class SceneObject;

/// What a repeated tween does after each round.
enum class LoopType : int {
    Restart,     ///< jumps back to the start
    Yoyo,        ///< goes back the way it came
    Incremental, ///< goes on from where it is, by the same amount again
};

enum class Axis : int { X, Y, Z };

/// One running change. Keep it as `Ref<Tween>`, which is empty once it has ended or was killed.
class Tween final : public Object {
public:
    Tween& ease(Ease ease) {
        ease_ = ease;
        return *this;
    }
    /// How many rounds in all; -1 never ends.
    Tween& loops(int rounds, LoopType type = LoopType::Restart) {
        rounds_ = rounds;
        type_ = type;
        return *this;
    }
    /// Goes on while the game is paused or slowed.
    Tween& inRealTime();
    /// Follows the clock of a body that it belongs to, whatever that is set to meanwhile.
    Tween& inTimeOf(const Animator& body);
    /// Called once the end is reached, not when the tween is killed.
    Tween& onEnd(std::function<void()> call) {
        onEnd_ = std::move(call);
        return *this;
    }

    void kill() { forget(); }
    void killAtEnd(); ///< jumps to its end value first; one that never ends stays where it is

private:
    friend class Tweens;
    /// Sets the value: `part` is 0 at the start and 1 at the end; `round` counts for `LoopType::Incremental` only.
    using Apply = std::function<void(double part, int round)>;

    Tween(const Object& target, double seconds, Apply apply);
    void step();
    void applyEnd();

    const Object* target_;
    ObjectHandle targetHandle_;
    Apply apply_;
    std::function<void()> onEnd_;
    double start_, seconds_;
    int rounds_ = 1;
    LoopType type_ = LoopType::Restart;
    Ease ease_ = Ease::Default;
    bool realTime_ = false;
    Ref<const Animator> body_;
};

/// Steps every tween of the world.
class Tweens {
public:
    Tween& start(const Object& target, double seconds, Tween::Apply apply);
    void step();
    void kill(const Object& target, bool atEnd);

private:
    std::vector<std::unique_ptr<Tween>> all_;
};

/// Stops every tween of a target where it is, without a callback.
void killTweens(const Object& target);
/// Stops every tween of a target after a jump to its end, also without a callback.
void killTweensAtEnd(const Object& target);

// ---- the pose of an object
Tween& tweenMove(SceneObject& object, Vec3 to, double seconds); ///< in the world
Tween& tweenMove(SceneObject& object, Axis axis, float to, double seconds);
Tween& tweenLocalMove(SceneObject& object, Vec3 to, double seconds);
Tween& tweenLocalMove(SceneObject& object, Axis axis, float to, double seconds);
Tween& tweenScale(SceneObject& object, Vec3 to, double seconds);
/// Turns through the full local angles: from 0 to 720 is two turns.
Tween& tweenLocalAngles(SceneObject& object, Vec3 to, double seconds);
/// Turns the shortest way to a rotation in the world.
Tween& tweenRotation(SceneObject& object, Quat to, double seconds);
/// Swings the local position to and fro about where it is, less and less; ends where it began.
Tween& tweenShake(SceneObject& object, Vec3 strength, double seconds, int shakesPerSecond = 10);

// ---- a rectangle; its tweens count as its object's
Tween& tweenAnchored(Rect& rect, Vec3 to, double seconds);
Tween& tweenAnchored(Rect& rect, Axis axis, float to, double seconds);

// ---- paths
enum class PathType : int { Linear, CatmullRom };

/// Some of the three axes.
struct Axes {
    bool x = false, y = false, z = false;
};

/// A way through points, beginning where the object is. It is walked at an even speed.
struct Path {
    std::vector<Vec3> points;
    PathType type = PathType::CatmullRom;
    bool closed = false; ///< leads back to its beginning
    Axes locked;         ///< these are left alone
};
Tween& tweenPath(SceneObject& object, Path path, double seconds);
Tween& tweenPathAtSpeed(SceneObject& object, Path path, float unitsPerSecond);

// ---- looks
Tween& tweenColor(Drawable& drawable, const std::string& name, Color to, double seconds); ///< "_TintColor" and others
Tween& tweenFieldOfView(Camera& camera, float to, double seconds);

// ---- anything else
/// A number handed to a function; it belongs to `owner` and ends with it.
Tween& tweenNumber(const Object& owner, double from, double to, double seconds, std::function<void(double)> set);

namespace detail {
template <class T>
T between(const T& from, const T& to, double part) {
    if constexpr (std::is_arithmetic_v<T>)
        return static_cast<T>(from + (static_cast<double>(to) - from) * part);
    else if constexpr (std::is_same_v<T, Quat>)
        return glm::slerp(from, to, static_cast<float>(part));
    else
        return from + (to - from) * static_cast<float>(part);
}
Tween& startTween(const Object& target, double seconds, std::function<void(double, int)> apply);
} // namespace detail

/// Any number, vector, rotation or colour with a getter and a setter.
template <class Get, class Set, class T = std::decay_t<std::invoke_result_t<Get>>>
Tween& tweenValue(const Object& target, Get get, Set set, std::type_identity_t<T> to, double seconds) {
    return detail::startTween(target, seconds, [=, from = std::optional<T>()](double part, int round) mutable {
        if (!from) from = get();
        set(part == 1 && round == 0 ? to : detail::between(*from, to, part + round));
    });
}

/// A public field: `tweenField(*image, &Image::fillAmount, 1, 0.2)`.
template <class Owner, class Class, class T>
Tween& tweenField(Owner& owner, T Class::*field, std::type_identity_t<T> to, double seconds) {
    return tweenValue(
        owner, [&owner, field] { return owner.*field; }, [&owner, field](const T& value) { owner.*field = value; }, to,
        seconds);
}
