#pragma once
#include "engine/SceneObject.h"

#include <functional>
#include <string>
#include <string_view>

class Sequence;

/// Small helpers used everywhere, above all the delayed action.
class Tool {
public:
    /// Runs an action after some seconds of game time (at least one frame), or of real time (0 or less: at once, inside
    /// this call). Hiding the host's object or destroying the host drops the action; on an inactive one nothing starts.
    static void SetCoroutine(Component& host, std::function<void()> action, double delayTime,
                             bool isIgnoreTimeScale = false);

    static void SetPositionX(SceneObject& t, float newX);
    static void SetPositionY(SceneObject& t, float newY);
    static void SetPositionZ(SceneObject& t, float newZ);
    static void SetLocalPositionX(SceneObject& t, float newX);
    static void SetLocalPositionY(SceneObject& t, float newY);
    static void SetLocalPositionZ(SceneObject& t, float newZ);

    /// The gap between two round bodies; negative when they overlap.
    static float GetDistanceDisBody(Vec3 targetV3, Vec3 selfV3, float targetBodyRadius, float selfBodyRadius = 0);
    static float GetAngleToRadian(float angle) { return glm::radians(angle); }
    static float GetRadianToAngle(float radian) { return glm::degrees(radian); }

    /// Up to 9 more than a number, by chance; 1 for one below 2.
    static int GetAddRandom(int num);

    /// The part after the last `value`, or the whole text: the name at the end of a path.
    static std::string GetSubString(const std::string& str, std::string_view value);

    /// Waits in game time, or in real time when the game stands still as the wait begins.
    static Sequence GameDelayTime(float delaytime);

    /// The order in which the first thing drawn on an object is drawn, and a new one for all of them.
    static int GetSortingOrder(const SceneObject& target);
    static void SetSortingOrder(const SceneObject& target, int sortingOrder);

    /// Runs something many times and writes to the log how many seconds that took.
    static void SetCheckEfficiency(const std::function<void()>& action, int Num = 100000);

private:
    static Sequence StartDelay(std::function<void()> action, double delayTime, bool isIgnoreTimeScale);
};

/// `Tool::SetCoroutine` with the time first, so that the action reads as what follows:
///
///     after(*this, 2, [this] { object().hide(); });
inline void after(Component& host, double gameSeconds, std::function<void()> action) {
    Tool::SetCoroutine(host, std::move(action), gameSeconds);
}
inline void afterReal(Component& host, double realSeconds, std::function<void()> action) {
    Tool::SetCoroutine(host, std::move(action), realSeconds, true);
}
