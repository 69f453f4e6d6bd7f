#pragma once
#include "combat/NormalSkill.h"
#include "combat/PetKinds.h"

/// One skill of a fighter: up to three parts, one after the other. The middle one describes it.
struct CommonSkill {
    bool isHavePre = false;
    Ref<NormalSkill> PreSkill;
    Ref<NormalSkill> MidSkill;
    bool isHaveEnd = false;
    Ref<NormalSkill> EndSkill; ///< after a dive his landing, also without `isHaveEnd`

    // A skill that the hero's pet does for him.
    bool isSetPetSkillWhenStart = false;
    PetType petType = PetType::DuYuKan;
    PetDir petDir = PetDir::FaceToPlayer;
    int petSkillIndex = 0;    ///< among the pet's own skills
    bool isPetQStart = false; ///< the pet comes later, by itself

    FIELDS(CommonSkill, isHavePre, PreSkill, MidSkill, isHaveEnd, EndSkill, isSetPetSkillWhenStart, petType, petDir,
           petSkillIndex, isPetQStart)
};
