/// What hits leave behind: burns, poison, ice and the like.
#include "combat/Player.h"
#include "enemies/Enemy.h"
#include "foundation/ResourcePool.h"
#include "progress/DataManager.h"

#include <algorithm>

/// The amounts grow with the level of the skill that the hero uses, whoever hits.
static int SkillLevel() {
    const DataManager& data = *DataManager::Instance;
    const auto& skills = data._savePlayers.at(data.curPlayerI).saveSkills;
    const auto skill = static_cast<std::size_t>(Player::Instance->CurSkill);
    return skill < skills.size() ? skills[skill].skillLevel : 0;
}

void Enemy::setDebuff(const AttackParam& attackParam) {
    isSetDizziness = false;
    const AttackBuff kind = attackParam.attackbuff;
    if (kind == AttackBuff::None || isDead || isNoHp) return;
    const bool isBoss = roleBaseType == RoleBaseType::Boss;
    const auto* rows = DataManager::Instance->getDebuffEffects(isBoss ? BiontType::Boss : BiontType::NormalEnemy);
    if (!rows) return;
    const auto row =
        std::find_if(rows->begin(), rows->end(), [&](const BuffEffect& one) { return one.attackBuff == kind; });
    if (row == rows->end()) return;

    // A debuff that runs already begins anew with the effect it has.
    const bool isNew = !HasDebuff(kind);
    RoleBaseDebuff& debuff = curEnemyDeBuff[kind];
    const float amount = row->numBase + static_cast<float>(SkillLevel()) * row->numAddWithLevel;
    debuff.ab = kind;
    debuff.DebuffTm = row->debuffTm;
    debuff.ReducingTm = gameTime();
    debuff.ReducingIntervalTm = row->intervalTm;
    (kind == AttackBuff::AttackSlowDown ? debuff.SlowDownSpeedValue : debuff.ReducingValue) = amount;
    if (kind == AttackBuff::Dizziness) return SetDizzy();

    if (isNew && row->effect) {
        SceneObject& parent = SpawnParentTF ? *SpawnParentTF : object();
        const Vec3 middle = object().position() + characterControllerCenter + adjustBuffPos;
        debuff.DebuffTFObj = ResourcePool::Instance().Spawn(row->effect, middle, NoRotation, &parent);
    }
    if (debuff.DebuffTFObj) debuff.DebuffTFObj->show();
    if (kind == AttackBuff::AttackIce) SetIced();
}

void Enemy::SetIced() {
    for (const SkinAbout& skin : skinAbout)
        if (skin.frozenSkinnes) skin.frozenSkinnes->show();
    if (curStateType == StateType::Skill) CleanSkillEffect();
    if (curStateType != StateType::Idle) ChangeState(StateType::Idle);
    drag = 2 * oriDrag;
    gravity = 2 * oriGravity;
    animator->speed = 0;
}

void Enemy::SetDizzy() {
    isSetDizziness = true;
    isNormalDizzinessOver = true;
    if (dizzinessEffect) dizzinessEffect->show();
    ChangeState(StateType::Dizziness);
}

void Enemy::SetCheckCurDebuff() {
    for (int i = 1; i <= static_cast<int>(AttackBuff::Dizziness); ++i) {
        const auto kind = static_cast<AttackBuff>(i);
        const auto found = curEnemyDeBuff.find(kind);
        if (found == curEnemyDeBuff.end()) continue;
        RoleBaseDebuff& debuff = found->second;
        const bool isHurting = kind == AttackBuff::AttackFire || kind == AttackBuff::AttackTosic;
        if (isHurting && curHp > 0 && gameTime() >= debuff.ReducingTm + debuff.ReducingIntervalTm) {
            curHp -= debuff.ReducingValue;
            debuff.ReducingTm = gameTime();
        }
        if (debuff.DebuffTm > 0)
            debuff.DebuffTm -= static_cast<float>(frameTime());
        else
            RemoveBuff(kind);
    }
    if (curHp <= 0 && !isNoHp) SetZeroHurt(); // lost its last life without a blow
}

void Enemy::RemoveBuff(AttackBuff kind) {
    const auto ended = curEnemyDeBuff.extract(kind);
    if (!ended) return;
    if (const Ref<SceneObject> effect = ended.mapped().DebuffTFObj) effect->hide();

    if (kind == AttackBuff::Dizziness) {
        if (dizzinessEffect) dizzinessEffect->hide();
        if (isNormalDizzinessOver) ChangeState(StateType::DizzinessOver);
    }
    if (kind == AttackBuff::AttackIce) {
        for (const SkinAbout& skin : skinAbout)
            if (skin.frozenSkinnes) skin.frozenSkinnes->hide();
        drag = oriDrag;
        gravity = oriGravity;
        animator->speed = 1;
        if (isNoHp) SetZeroHurt();
    }
}

/// Whoever takes the body next must not burn from this life.
void Enemy::EndDebuffs() {
    for (const auto& [kind, debuff] : curEnemyDeBuff)
        if (debuff.DebuffTFObj) debuff.DebuffTFObj->hide();
    curEnemyDeBuff.clear();
    if (dizzinessEffect) dizzinessEffect->hide();
}

void Enemy::RemoveDizziness() {
    if (CurHurtType == HurtType::FlyHurt || CurHurtType == HurtType::RotHurt) EndDizziness();
}

/// Without the recovery that follows when it ends by itself.
void Enemy::EndDizziness() {
    isNormalDizzinessOver = false;
    RemoveBuff(AttackBuff::Dizziness);
}

void Enemy::CleanSkillEffect() {
    ShowNormalSkin();
    HideAllObjInRole();
}

void Enemy::SetObjInRole(SceneObject& objInRoles) { objInRoleList.push_back(objInRoles); }

void Enemy::HideAllObjInRole() {
    for (const Ref<SceneObject>& one : std::exchange(objInRoleList, {}))
        if (one) one->hide();
}
