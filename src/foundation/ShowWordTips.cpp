#include "foundation/ShowWordTips.h"

#include "engine/World.h"
#include "engine/canvas/Rect.h"
#include "engine/effects/Tweens.h"

static const Registered<ShowWordTips> registeredShowWordTips;

namespace {
constexpr float RiseHeight = 70;
constexpr double RiseTime = 0.2, ReadTime = 1.3;
} // namespace

void ShowWordTips::ShowWordTip(const std::string& tip, std::function<void()> action) {
    object().show();
    wordTip->text = tip;
    endAction = std::move(action);
    group->alpha = 1;
    run(Rise());
}

Sequence ShowWordTips::Rise() {
    Rect& rect = *object().rect();
    const Vec3 rest = rect.anchored();
    killTweens(rect);
    rect.setAnchored(rest - Vec3(0, RiseHeight, 0));
    tweenAnchored(rect, rest, RiseTime).inRealTime();
    co_await realSeconds(RiseTime + ReadTime);
    for (group->alpha = 1; group->alpha > 0; group->alpha -= 0.05F) co_await nextFrame();
    co_await realSeconds(0.3);
    object().hide();
    if (endAction) endAction();
}
