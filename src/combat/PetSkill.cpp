#include "combat/PetSkill.h"

#include "combat/Pet.h"
#include "engine/World.h"
#include "foundation/ConstData.h"

static const Registered<PetSkill> registeredPetSkill;

void PetSkill::onCreate() {
    moveControl = object().get<Mover>();
    animator = bodySkillAni;
    oriScale = bodySkillAni->object().localScale();
}

void PetSkill::onEnable() {
    shrink(0);
    isGravity = true;
    curSpeedY = 0;
    curForceZ = 0;
    if (Pet::Instance) Pet::Instance->SetGrown(true);
}

void PetSkill::onDisable() {
    SkillReduction();
    bodySkillAni->object().setLocalScale(oriScale);
    if (Pet::Instance) Pet::Instance->SetGrown(false);
}

void PetSkill::SetAnimation(PetSkillType type) {
    stateType = type;
    curMoveTime = 0;
    if (type == PetSkillType::Skill) {
        skills.at(CurSkill).MidSkill->object().show();
        animator->replay("Skill", CurSkill);
    } else {
        animator->replay(nameOf(type));
    }
}

void PetSkill::onFrame() {
    animaInfo = animator->state();
    if (stateType == PetSkillType::Idle) { // its show is over; hidden, it is the pool's again
        curMoveTime += frameTime();
        shrink(curMoveTime / moveTime);
        if (curMoveTime > moveTime) object().hide();
    } else if (animaInfo.is("Skill", CurSkill)) {
        animator->speed = skills.at(CurSkill).MidSkill->SkillAnimSpeed.at(animaInfo.time);
        if (animaInfo.time >= 1) {
            isGravity = true;
            animator->speed = 1;
            SetAnimation(PetSkillType::Idle);
        }
    }
    fall();
}

void PetSkill::shrink(float share) {
    const Vec3 side(object().facesRight() ? 1 : -1, 1, 1);
    bodySkillAni->object().setLocalScale(side * blend(oriScale, petAnimatorScale, share));
}

void PetSkill::fall() {
    const float seconds = frameTime(), before = curSpeedY;
    if (!isGravity) return;
    curSpeedY = std::max(before - gravity * seconds, -ConstData::RoleMaxSpeeY);
    moveControl->move({0, (before + curSpeedY) / 2 * seconds, 0});
    if (moveControl->isGrounded() && curSpeedY < 0) curSpeedY = 0;
}

void PetSkill::AddForce(Vec3 dir) {
    curForceZ = dir.z;
    curSpeedY = dir.y;
}

void PetSkill::ConstSpeedMove() { moveControl->move(Vec3(0, curSpeedY, curForceZ) * static_cast<float>(frameTime())); }

void PetSkill::DoForceMove() {
    const float before = curForceZ, seconds = frameTime();
    curForceZ = std::abs(before) <= 0.5F ? 0 : moveToward(before, 0, drag * seconds);
    if (curForceZ != 0) moveControl->move({0, 0, (before + curForceZ) / 2 * seconds});
}
