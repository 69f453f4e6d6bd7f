#include "screens/heroes/UIRoleSkill.h"

#include "combat/NormalSkill.h"
#include "engine/World.h"
#include "screens/heroes/SelectManager.h"

static const Registered<UIRoleSkill> registeredUIRoleSkill;

Ref<UIRoleSkill> UIRoleSkill::instance;

namespace {
constexpr const char* SkillStates[] = {"Skill0", "Skill1", "FatalSkill"};
constexpr float FirstWait = 1; ///< seconds
} // namespace

void UIRoleSkill::onCreate() {
    instance = this;
    animator = object().inChildren<Animator>();
    time = timeCd - FirstWait;
}

void UIRoleSkill::onFrame() {
    animaInfo = animator->state();
    time += static_cast<float>(frameTime());
    if (time >= timeCd) SetAnimation();
}

void UIRoleSkill::SetAnimation() {
    time = 0;
    for (const CommonSkill& one : skills) one.MidSkill->object().hide();
    for (SceneObject* effect : EffectParent()->children()) effect->hide();
    const int shown = SelectManager::self->CurSKill;
    animator->replay(SkillStates[shown]);
    skills.at(shown).MidSkill->object().show();
}

SceneObject* UIRoleSkill::EffectParent() const { return SelectManager::self->skillEffectParent.get(); }
