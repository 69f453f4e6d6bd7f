#include "monsters/PaoTai.h"

#include "combat/AttackParam.h"
#include "engine/World.h"
#include "stage/CameraManager.h"

static const Registered<PaoTai, PaoTaiBullet> registeredPaoTai;

void PaoTai::SubUpdate() {
    Fort::SubUpdate();
    CheckDeath();
}

void PaoTai::Fire(SceneObject& shot) { shot.get<PaoTaiBullet>()->SetInit(this, target); }

void PaoTaiBullet::SetInit(const Ref<RoleBase>& parent, const Ref<RoleBase>& aim) {
    spawnParent = parent;
    isColliderOnce = false;
    const float picture = CameraManager::Instance->flyShootSpeed;
    const bool isAhead = object().position().z < aim->object().position().z;
    curSpeed = speed + (isAhead ? picture : -picture);
}

void PaoTaiBullet::onFrame() {
    object().setPosition(object().position() + object().forward() * (curSpeed * frameStep()));
}

void PaoTaiBullet::onTriggerEnter(SceneObject& other) {
    if (isColliderOnce || !IsHeroOrMount(other)) return;
    isColliderOnce = true;
    if (const Ref<RoleBase> victim = other.get<RoleBase>())
        victim->ReceiveAttack(AttackParam::Of(*spawnParent, damagePoint));
    object().hide();
}
