#include "foundation/TweenScripts.h"

#include "combat/Player.h"
#include "engine/canvas/Rect.h"
#include "foundation/Tool.h"
#include "stage/LevelManger.h"

static const Registered<DoMoveControl, DoMoveOnPlayer, DoMoveRect, DoRotate, DoScale> registeredDoMoveControl;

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

// ---------------------------------------------------------------- DoMoveOnPlayer

void DoMoveOnPlayer::onEnable() {
    if (!Player::Instance) return;
    const SceneObject& hero = Player::Instance->object();
    const Vec3 side(1, 1, hero.forward().z);
    isMoveRight_ = side.z > 0;
    object().setPosition(hero.position() + disPositionV3 * side);
    const Vec3 goal = object().localPosition() + addLocalMoveV3 * side;
    setUp(tweenLocalMove(object(), goal, time), isLoop, _looptype, isUnscaled, ease);
}

void DoMoveOnPlayer::onFrame() {
    if (!isStopMoveOut || !LevelManger::Instance || LevelManger::Instance->doorTFs.empty()) return;
    const float door = LevelManger::Instance->doorTFs.at(isMoveRight_ ? 1 : 0)->position().z;
    if (std::abs(object().position().z - door) > distanceWithDoor) return;
    killTweens(object());
    Tool::SetPositionZ(object(), isMoveRight_ ? door - distanceWithDoor : door + distanceWithDoor);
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

void DoScale::onEnable() { setUp(tweenScale(object(), ScaleV3, Time), IsLoop, _LoopType, isUnscaled); }

void DoScale::onDisable() {
    killTweens(object());
    object().setLocalScale(InitV3_);
}
