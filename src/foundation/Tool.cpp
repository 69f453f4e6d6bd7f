#include "foundation/Tool.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/effects/Drawable.h"

#include <chrono>

void Tool::SetCoroutine(Component& host, std::function<void()> action, double delayTime, bool isIgnoreTimeScale) {
    host.run(StartDelay(std::move(action), delayTime, isIgnoreTimeScale));
}

Sequence Tool::StartDelay(std::function<void()> action, double delayTime, bool isIgnoreTimeScale) {
    if (!isIgnoreTimeScale)
        co_await seconds(delayTime);
    else if (delayTime > 0)
        co_await realSeconds(delayTime);
    if (action) action();
}

void Tool::SetPositionX(SceneObject& t, float newX) { t.setPosition({newX, t.position().y, t.position().z}); }
void Tool::SetPositionY(SceneObject& t, float newY) { t.setPosition({t.position().x, newY, t.position().z}); }
void Tool::SetPositionZ(SceneObject& t, float newZ) { t.setPosition({t.position().x, t.position().y, newZ}); }

void Tool::SetLocalPositionX(SceneObject& t, float newX) {
    t.setLocalPosition({newX, t.localPosition().y, t.localPosition().z});
}
void Tool::SetLocalPositionY(SceneObject& t, float newY) {
    t.setLocalPosition({t.localPosition().x, newY, t.localPosition().z});
}
void Tool::SetLocalPositionZ(SceneObject& t, float newZ) {
    t.setLocalPosition({t.localPosition().x, t.localPosition().y, newZ});
}

float Tool::GetDistanceDisBody(Vec3 targetV3, Vec3 selfV3, float targetBodyRadius, float selfBodyRadius) {
    return glm::distance(targetV3, selfV3) - targetBodyRadius - selfBodyRadius;
}

int Tool::GetAddRandom(int num) { return num < 2 ? 1 : num + world().random.whole(0, 9); }

std::string Tool::GetSubString(const std::string& str, std::string_view value) {
    const std::size_t found = str.rfind(value);
    return found == std::string::npos ? str : str.substr(found + value.size());
}

Sequence Tool::GameDelayTime(float delaytime) {
    if (world().clock.scale() == 0)
        co_await realSeconds(delaytime);
    else
        co_await seconds(delaytime);
}

int Tool::GetSortingOrder(const SceneObject& target) {
    if (const Ref<Drawable> first = target.inChildren<Drawable>(true)) return first->sortingOrder;
    Log::error("引导教程不需要设置sortingorder,你设置了也没用");
    return -1;
}

void Tool::SetSortingOrder(const SceneObject& target, int sortingOrder) {
    for (const Ref<Drawable>& one : target.allInChildren<Drawable>(true)) one->sortingOrder = sortingOrder;
}

void Tool::SetCheckEfficiency(const std::function<void()>& action, int Num) {
    const auto begin = std::chrono::steady_clock::now();
    for (int i = 0; i < Num; ++i) action();
    Log::info("效率检测{:.6f}", std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
}
