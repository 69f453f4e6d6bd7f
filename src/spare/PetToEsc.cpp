#include "spare/PetToEsc.h"

#include "engine/World.h"

static const Registered<PetToEsc> registeredPetToEsc;

void PetToEsc::onCreate() {
    animator = object().inChildren<Animator>(true);
    oriScale = animator->object().localScale();
}

void PetToEsc::SetInit(const Ref<PetSkill>& petSkill, int skillIndex) {
    pet = petSkill;
    skillIndex_ = skillIndex;
    curScaleTime = 0;
    animator->replay("Idle");
}

void PetToEsc::onFrame() {
    const StateInfo state = animator->state();
    if (state.is("Idle") && pet) Grow();
    if (!state.is("Escape")) return;
    if (state.time >= aniStartMove)
        object().setPosition(object().position() - object().forward() * (Speed * frameStep()));
    if (state.time >= 1) object().hide();
}

void PetToEsc::Grow() {
    curScaleTime += frameTime();
    animator->object().setLocalScale(blend(oriScale, petScale, std::min(1.0F, curScaleTime / scaleTime)));
    if (curScaleTime <= scaleTime) return;
    pet->object().show();
    pet->SetSkill(skillIndex_);
    object().hide();
}
