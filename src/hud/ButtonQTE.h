#pragma once
#include "engine/SceneObject.h"
#include "engine/animation/Animator.h"

/// A ring of a quick-time event: to be tapped before it has closed.
class ButtonQTE : public Component {
public:
    int id = 0;               ///< of its `QTEButtonTime`
    float effectTime = 0.25F; ///< real seconds that the tap shows
    Need<SceneObject> btnQTE, effectQte;
    Need<Animator> circleAnimator; ///< closes
    bool isClick = false;

    void SetInit(int buttonId, float startTime, float continueTime);
    void OnClickQTE();

    void onEnable() override;
    void onFrame() override;

    FIELDS(ButtonQTE, effectTime, btnQTE, effectQte, circleAnimator)
    OPERATIONS(ButtonQTE, OnClickQTE)

private:
    void Disappear();

    double left = 0;        ///< real seconds until it has closed
    bool isWaiting = false; ///< for the player, who learns it
};
