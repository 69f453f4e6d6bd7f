#include "foundation/ShowWordTips.h"

#include "engine/World.h"
#include "engine/canvas/Rect.h"
#include "engine/effects/Tweens.h"

static const Registered<ShowWordTips> registeredShowWordTips;

void ShowWordTips::ShowWordTip(const std::string& tip, std::function<void()> action) {
    object().show();
    wordTip->text = tip;
    endAction = std::move(action);
    group->alpha = 1;
    run(Rise());
}

Sequence ShowWordTips::Rise() {
    Rect& rect = *object().rect();
    const Vec3 start = rect.anchored() - Vec3(0, 100, 0);
    rect.setAnchored(start);
    tweenAnchored(rect, start + Vec3(0, 400, 0), 1).inRealTime();
    co_await realSeconds(1);
    for (group->alpha = 1; group->alpha > 0; group->alpha -= 0.05F) co_await nextFrame();
    co_await realSeconds(0.3);
    object().hide();
    if (endAction) endAction();
}
