#pragma once
#include "engine/SceneObject.h"
#include "engine/animation/Animator.h"
#include "hud/DigitSprites.h"

/// A number over the hero: the life he lost, or won back.
class GetHurt : public Component {
public:
    float showTime = 0.7F; ///< real seconds
    std::vector<Ref<Image>> imgNum;
    DigitSprites spNum;
    Ref<Animator> myAnimator; ///< drops the number behind him

    void SetImaNum(int num);

    void onEnable() override;

    FIELDS(GetHurt, showTime, imgNum, spNum, myAnimator)

private:
    double begun = 0; ///< when it was shown
};
