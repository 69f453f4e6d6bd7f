#pragma once
/// Things that move on their own without a tween: patterns that scroll, what bobs, what plays now and then.
#include "engine/SceneObject.h"
#include "engine/canvas/CanvasPart.h"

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

/// On a page: whenever it opens it fades in, and its parts come from the edges of the screen to their places. Only its
/// picture does so: fingers find everything where it belongs, from the first frame on.
class ComesIn : public CanvasPart {
public:
    float from = 1.07F; ///< how large it begins; 1 for what lies about a box that opens by itself

    void onEnable() override;
    void apply(CanvasElement& element) const override;

    FIELDS(ComesIn, from)

private:
    double begun_ = 0; ///< real time
};
