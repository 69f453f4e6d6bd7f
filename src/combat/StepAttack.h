#pragma once
#include "combat/AnimaPoint.h"
#include "combat/RoleBase.h"
#include "combat/SpecialAttack.h"

/// The base of what strikes in a step of an attack or skill, each time the step is shown.
class StepAttack : public Component {
public:
    SelfType selfType = SelfType::Player;
    AnimaPoint damagePoint;
    SpecialAttack specialAttack;
    bool IsSkill = false; ///< its damage is that of `CurSkillId` in the skill table
    int CurSkillId = 0;   ///< which of its owner's skills it belongs to

    void onCreate() override { roleBase = object().inParents<RoleBase>(); }
    void onEnable() override {
        if (IsSkill) damagePoint.ReadSkillData(selfType, CurSkillId, roleBase);
    }

    FIELDS(StepAttack, selfType, damagePoint, specialAttack, IsSkill, CurSkillId)

protected:
    Ref<RoleBase> roleBase; ///< whose attack it is
};
