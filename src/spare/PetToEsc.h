#pragma once
#include "combat/PetSkill.h"

/// The small form of a pet that makes way for its large one: standing, it changes its size, and then the other plays a
/// skill in its place. Or it runs away backward.
class PetToEsc : public Component {
public:
    Vec3 petScale{1};       ///< the size to which it changes
    float scaleTime = 0;    ///< seconds in which it changes its size
    float aniStartMove = 0; ///< the share of its clip "Escape" from which on it moves
    float Speed = 3;        ///< speed of its escape

    void SetInit(const Ref<PetSkill>& petSkill, int skillIndex);
    void PlayEsc() { animator->replay("Escape"); }

    void onCreate() override;
    void onFrame() override;
    void onDisable() override { animator->object().setLocalScale(oriScale); }

    FIELDS(PetToEsc, petScale, scaleTime, aniStartMove, Speed)
    OPERATIONS(PetToEsc, PlayEsc)

private:
    void Grow();

    Ref<Animator> animator;
    Vec3 oriScale{1};
    float curScaleTime = 0;
    Ref<PetSkill> pet;
    int skillIndex_ = 0;
};
