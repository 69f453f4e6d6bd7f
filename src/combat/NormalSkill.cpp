#include "combat/NormalSkill.h"

#include "combat/Player.h"
#include "engine/Lists.h"
#include "engine/Log.h"
#include "engine/World.h"

#include <algorithm>

static const Registered<NormalSkill> registeredNormalSkill;

void NormalSkill::onCreate() {
    roleBase = object().workingInParents<RoleBase>();
    for (SceneObject* at = object().parent(); at && !roleBase && !curPet; at = at->parent())
        curPet = at->inChildren<Animator>(true);
}

void NormalSkill::onEnable() { CurSkillStepI = 0; }

void NormalSkill::SetEffectsFollow() const {
    for (const ShowEffect& one : showEffects) one.targetTF->setPosition(one.followTF->toWorld(one.localOffsetV3));
}

void NormalSkill::onLateFrame() {
    SetEffectsFollow();
    if (roleBase && roleBase->animator)
        roleBase->animaInfo = roleBase->animator->state(); // it has moved on in this frame
    if (roleBase && !roleBase->isNameWithCurStateStype()) return;
    const double time = roleBase ? roleBase->animaInfo.time : curPet->state().time;

    // However short a step is, what stands in its hit boxes must have been found.
    const std::int64_t physics = world().clock.physicsSteps();
    for (std::size_t i = 0; i < CurSkillStepI; ++i) {
        const SkillStep& step = SkillSteps[i];
        if (step.isAutoHide && time >= step.HideWithAnim && physics > step.shownIn) step.skillStepTF->hide();
    }

    if (CurSkillStepI < SkillSteps.size() && time >= SkillSteps[CurSkillStepI].StartWithAnim) {
        SkillStep& next = SkillSteps[CurSkillStepI++];
        next.shownIn = physics;
        // The first step of a roll is its counter: only a hit shows it.
        if (object().name != "BackAttack" || next.skillStepTF->name != "0") next.skillStepTF->show();
    }

    const bool areAllHidden =
        std::ranges::none_of(SkillSteps, [](const SkillStep& step) { return step.skillStepTF->isSwitchedOn(); });
    const bool isLast = !SkillSteps.empty() && CurSkillStepI == SkillSteps.size();
    if (isLast ? areAllHidden && time >= SkillSteps.back().HideWithAnim : time >= 1) object().hide();
}

void NormalSkill::onDisable() {
    for (const SkillStep& step : SkillSteps) step.skillStepTF->hide();
    if (isCatchSkill) CatchSkillTest();
}

/// The hero's grip: with an enemy in it the skill goes on.
void NormalSkill::CatchSkillTest() const {
    Player& hero = *Player::Instance;
    if (hero.stateType != PlayerStateType::Skill || !hero.IsAlive()) return; // it was cut short
    if (!hero.catchEnemy) return hero.SetAnimation(PlayerStateType::Move);
    hero.PlayAnimation("Skill", hero.CurSkill, "Middle");
}

void NormalSkill::Register(const Ref<ISkillCtl>& skillCtl) {
    if (!skillCtl) return Log::error("skillCtl为空");
    addOnce(skillCtls, skillCtl);
}

void NormalSkill::Unregister(const Ref<ISkillCtl>& skillCtl) {
    if (!skillCtl) return Log::error("skillCtl为空");
    std::erase(skillCtls, skillCtl);
}

void NormalSkill::InterruptSkill() {
    Log::info("interupt skill");
    for (const Ref<ISkillCtl>& one : std::exchange(skillCtls, {}))
        if (one) one->Interrupt();
}
