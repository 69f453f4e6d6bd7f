#include "foundation/TweenScripts.h"

#include "engine/animation/Animator.h"
#include "engine/canvas/Rect.h"
#include "foundation/Tool.h"

static const Registered<DoMoveControl, DoMoveRect, DoRotate, DoScale> registeredDoMoveControl;

namespace {
void setUp(Tween& tween, bool isLoop, LoopType type, bool isUnscaled, Ease ease = Ease::Default) {
    tween.ease(ease);
    if (isLoop) tween.loops(-1, type);
    if (isUnscaled) tween.inRealTime();
}
} // namespace

void DoMoveControl::onEnable() {
    object().setLocalPosition(InitLocalPositionV3_);
    setUp(tweenLocalMove(object(), InitLocalPositionV3_ + addLocalMoveV3, time), isLoop, _looptype, isUnscaled, ease);
}

// ---------------------------------------------------------------- DoMoveRect, DoRotate, DoScale

void DoMoveRect::onCreate() { InitV3_ = object().rect()->anchored(); }

void DoMoveRect::onEnable() {
    setUp(tweenAnchored(*object().rect(), GoalV3, Time), IsLoop, loopType, isUnscaled, easeType);
}

void DoMoveRect::onDisable() {
    killTweens(object());
    object().rect()->setAnchored(InitV3_);
}

void DoRotate::onEnable() {
    setUp(tweenLocalAngles(object(), InitV3_ + RotateV3, time), IsLoop, _looptype, isUnscaled, ease);
}

void DoRotate::onDisable() {
    killTweens(object());
    object().setLocalAngles(InitV3_);
}

void DoScale::onEnable() {
    const auto begin = [this] {
        Tween& tween = tweenScale(object(), ScaleV3, Time);
        setUp(tween, IsLoop, _LoopType, isUnscaled);
        if (timeOf) tween.inTimeOf(*timeOf);
    };
    if (Delay > 0)
        after(*this, Delay, begin);
    else
        begin();
}

void DoScale::onDisable() {
    killTweens(object());
    object().setLocalScale(InitV3_);
}
