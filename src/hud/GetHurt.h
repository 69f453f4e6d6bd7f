#pragma once
#include "engine/SceneObject.h"
#include "engine/animation/Animator.h"
#include "engine/canvas/Image.h"

/// A number over the hero: the life it lost, or won back.
class GetHurt : public Component {
public:
    float showTime = 0.7F;            ///< real seconds
    std::vector<Ref<Image>> imgNum;   ///< a digit each, the highest first
    std::vector<Asset<Sprite>> spNum; ///< 0 to 9
    Ref<Animator> myAnimator;         ///< plays "LeftDown" or "RightDown", away from where the hero looks

    void SetImaNum(int num);

    FIELDS(GetHurt, showTime, imgNum, spNum, myAnimator)
};
