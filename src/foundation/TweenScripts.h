#pragma once
/// Parts of effects and panels that move, turn or grow by themselves while they show. Each starts its tween whenever it
/// is switched on and ends it when it is switched off. What a part starts from is its pose when it was first shown.
#include "engine/SceneObject.h"
#include "engine/effects/Tweens.h"

/// Moves along, seen from its parent.
class DoMoveControl : public Component {
public:
    Vec3 addLocalMoveV3{0};
    float time = 1;
    bool isLoop = false;
    LoopType _looptype = LoopType::Yoyo;
    Ease ease = Ease::Default;
    bool isUnscaled = false; ///< runs on real time

    void onCreate() override { InitLocalPositionV3_ = object().localPosition(); }
    void onEnable() override;
    void onDisable() override { killTweens(object()); }

    FIELDS(DoMoveControl, addLocalMoveV3, time, isLoop, _looptype, ease, isUnscaled)

private:
    Vec3 InitLocalPositionV3_{0};
};

/// Moves a rectangle to a place, seen from its anchor.
class DoMoveRect : public Component {
public:
    Vec3 GoalV3{0};
    float Time = 1;
    bool IsLoop = false;
    LoopType loopType = LoopType::Restart;
    Ease easeType = Ease::Default;
    bool isUnscaled = false;

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;

    FIELDS(DoMoveRect, GoalV3, Time, IsLoop, loopType, easeType, isUnscaled)

private:
    Vec3 InitV3_{0};
};

/// Turns by the given angles, also by several full turns.
class DoRotate : public Component {
public:
    Vec3 RotateV3{0};
    float time = 1;
    bool IsLoop = false;
    LoopType _looptype = LoopType::Restart;
    Ease ease = Ease::Default;
    bool isUnscaled = false;

    void onCreate() override { InitV3_ = object().localAngles(); }
    void onEnable() override;
    void onDisable() override;

    FIELDS(DoRotate, RotateV3, time, IsLoop, _looptype, ease, isUnscaled)

private:
    Vec3 InitV3_{0};
};

/// Grows or shrinks to a scale.
class DoScale : public Component {
public:
    Vec3 ScaleV3{0};
    float Delay = 0; ///< seconds of game time before it begins, for what shrinks at its end
    float Time = 1;
    bool IsLoop = false;
    LoopType _LoopType = LoopType::Restart;
    bool isUnscaled = false;
    Ref<Animator> timeOf; ///< a body that it belongs to, whose time may go on in a pause

    void onCreate() override { InitV3_ = object().localScale(); }
    void onEnable() override;
    void onDisable() override;

    FIELDS(DoScale, ScaleV3, Delay, Time, IsLoop, _LoopType, isUnscaled, timeOf)

private:
    Vec3 InitV3_{1};
};
