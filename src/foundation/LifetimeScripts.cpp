#include "foundation/LifetimeScripts.h"

#include "engine/World.h"
#include "foundation/Tool.h"

static const Registered<autoDestroy, AutoHide, Delay, DelayShow, ShowEffects> registeredautoDestroy;

void autoDestroy::onEnable() {
    after(*this, t, [this] { object().hide(); });
}

void AutoHide::onFrame() {
    curLife_ -= world().clock.scale() != 1 ? realFrameTime() : frameTime();
    if (curLife_ < 0) object().hide();
}

void Delay::onEnable() {
    if (isShowing_) return;
    object().hide();
    callLater(delayTime, [this] { DelayFunc(); });
}

void Delay::DelayFunc() {
    isShowing_ = true;
    object().show();
    isShowing_ = false;
}

// ---------------------------------------------------------------- showing others

double DelayShow::now() const { return isUnscalTime ? realTime() : gameTime(); }

void DelayShow::onEnable() {
    lastTime_ = now();
    curIndex_ = 0;
    for (const ShowObjs& group : showObjs)
        for (const Ref<SceneObject>& one : group.showObjs) one->hide();
}

void DelayShow::onFrame() {
    if (curIndex_ >= showObjs.size() || now() - lastTime_ <= showObjs[curIndex_].delayTime) return;
    for (const Ref<SceneObject>& one : showObjs[curIndex_++].showObjs) one->show();
}

void ShowEffects::onEnable() {
    for (const Ref<SceneObject>& one : effects) one->show();
}
