#pragma once
/// Things that move on their own without a tween: scenery that follows the view, what bobs, what plays now and then.
#include "engine/SceneObject.h"

class Animator;
class Drawable;
class Sequence;

enum class AnimatorShowType : int {
    ALWAYS = 0,          ///< plays on
    INTERVAL_PLAY = 1,   ///< stands still in the pauses
    INTERVAL_APPEAR = 2, ///< is hidden in the pauses
};

/// Plays an animator after a while, and then now and then.
class DoAnimator : public Component {
public:
    Need<Animator> thisAni;
    AnimatorShowType aniShowType = AnimatorShowType::ALWAYS;
    float startTime = 0;       ///< seconds before it plays at all
    float continueTimes = 0;   ///< rounds of the clip between two pauses
    float intervalTime = 0;    ///< seconds of a pause
    bool beAlwaysShow = false; ///< shows its first pose before it plays

    void onEnable() override;

    FIELDS(DoAnimator, thisAni, aniShowType, startTime, continueTimes, intervalTime, beAlwaysShow)

private:
    Sequence Play();
    void SetPlaying(bool isPlaying);
};

/// Bobs up and down, by 20 units each way. Made for interface elements.
class SHM : public Component {
public:
    void onCreate() override { originY_ = object().localPosition().y; }
    void onEnable() override { tm_ = 0; }
    void onFrame() override;

private:
    float originY_ = 0;
    double tm_ = 0;
};

/// A far background: sinks as the camera rises, and the other way round.
class BgMoveWithCamera : public Component {
public:
    float bgMoveY = 1; ///< share of the camera's movement

    void onFrame() override;

    FIELDS(BgMoveWithCamera, bgMoveY)
};

/// Scrolls the pattern of what is drawn on its object.
class ChangeMaterialOffest : public Component {
public:
    float x = 0, y = 0; ///< speeds, in patterns a second
    bool isIgnoreTimeScale = false;

    /// Other speeds, until it is switched on again.
    void setMove(float moveX, float moveY) { Move_ = {moveX, moveY}; }

    void onCreate() override;
    void onEnable() override { setMove(x, y); }
    void onFrame() override;

    FIELDS(ChangeMaterialOffest, x, y, isIgnoreTimeScale)

private:
    Ref<Drawable> thisRenderer_;
    Vec2 Move_{0};
    Vec2 V2_{0}; ///< how far it has scrolled
};

/// Lets the `ChangeMaterialOffest` beside it scroll whenever the view moves on.
class BgMoveWithPlayer : public Component {
public:
    enum class moveWithType : int { withPlayer = 0, withCamera = 1 };

    moveWithType moveType = moveWithType::withPlayer;
    float BgMoveZ = 0, BgMoveY = 0; ///< speeds, in patterns a second

    void onFrame() override;

    FIELDS(BgMoveWithPlayer, moveType, BgMoveZ, BgMoveY)

private:
    Vec2 oriM_{0}; ///< the speeds last handed over
};

/// Puts an effect beside the hero.
class WorldPosition : public Component {
public:
    Vec3 disPosition{0};   ///< from the hero; z is forward for him
    bool beGround = false; ///< its height is that of the board below him, and follows it

    void onEnable() override;
    void onFrame() override;

    FIELDS(WorldPosition, disPosition, beGround)

private:
    Vec3 postion_{0};
};
