#include "combat/NormalSkill.h"

#include "combat/RoleBase.h"
#include "engine/Log.h"

#include <algorithm>

static const Registered<NormalSkill> registeredNormalSkill;

void NormalSkill::onCreate() {
    for (SceneObject* at = &object(); at && !roleBase; at = at->parent())
        for (const Ref<RoleBase>& one : at->all<RoleBase>())
            if (one->isEnabled() && at->isActive() && !roleBase) roleBase = one;
}

void NormalSkill::onEnable() { CurSkillStepI = 0; }

void NormalSkill::onFrame() {
    if (!roleBase || !roleBase->isNameWithCurStateStype()) return;
    const double time = roleBase->animaInfo.time;

    for (std::size_t i = 0; i < CurSkillStepI; ++i)
        if (SkillSteps[i].isAutoHide && time >= SkillSteps[i].HideWithAnim) SkillSteps[i].skillStepTF->hide();

    if (CurSkillStepI < SkillSteps.size() && time >= SkillSteps[CurSkillStepI].StartWithAnim)
        SkillSteps[CurSkillStepI++].skillStepTF->show();

    const bool areAllHidden = std::none_of(SkillSteps.begin(), SkillSteps.end(),
                                           [](const SkillStep& step) { return step.skillStepTF->isSwitchedOn(); });
    const bool isLast = !SkillSteps.empty() && CurSkillStepI == SkillSteps.size();
    if (isLast ? areAllHidden && time >= SkillSteps.back().HideWithAnim : time >= 1) object().hide();
}

void NormalSkill::onDisable() {
    for (const SkillStep& step : SkillSteps) step.skillStepTF->hide();
}

void NormalSkill::Register(const Ref<ISkillCtl>& skillCtl) {
    if (!skillCtl) return Log::error("skillCtl为空");
    if (std::find(skillCtls.begin(), skillCtls.end(), skillCtl) == skillCtls.end()) skillCtls.push_back(skillCtl);
}

void NormalSkill::Unregister(const Ref<ISkillCtl>& skillCtl) {
    if (!skillCtl) return Log::error("skillCtl为空");
    std::erase(skillCtls, skillCtl);
}

void NormalSkill::InterruptSkill() {
    for (const Ref<ISkillCtl>& one : std::exchange(skillCtls, {}))
        if (one) one->Interrupt();
}
