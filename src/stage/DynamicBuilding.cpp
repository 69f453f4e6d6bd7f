#include "stage/DynamicBuilding.h"

#include "combat/Player.h"
#include "engine/Clock.h"
#include "engine/physics/Collider.h"
#include "stage/LevelManger.h"

static const Registered<DynamicBuilding> registeredDynamicBuilding;

namespace {
constexpr double RegisterDelay = 2; ///< seconds; the hero must have come by then
}

void DynamicBuilding::onCreate() {
    animator = object().inChildren<Animator>();
    if (animator) animator->replay("Normal");
}

void DynamicBuilding::onFrame() {
    if (animator && animator->state().is("Destory", destoryI)) {
        if (animator->state().time < showTm) return;
        if (effect) effect->show();
        setEnabled(false);
        return;
    }
    delayTime += frameTime();
    if (isForBoss ? destoryI < 0 : delayTime >= RegisterDelay && hero != Player::Instance) Register();
}

void DynamicBuilding::Register() {
    if (isForBoss) {
        destoryI = 1;
        return LevelManger::Instance->RegisterTodb(*this);
    }
    if (hero) hero->DestroyDynamicBuilding(this);
    hero = Player::Instance;
    if (!hero) return;
    destoryI = hero->roleType == RolesId::X ? 1 : 0;
    hero->SetDynamicBuilding(this);
}

bool DynamicBuilding::DestoryBuilding(float attackRadius) {
    if (std::abs(Player::Instance->object().position().z - object().position().z) > attackRadius) return false;
    DestoryBuilding();
    Player::Instance->DestroyDynamicBuilding(this);
    return true;
}

void DynamicBuilding::DestoryBuilding() {
    if (animator) animator->replay("Destory", destoryI);
}

void DynamicBuilding::onTriggerEnter(SceneObject& other) {
    const Ref<RoleBase> body = other.get<RoleBase>();
    if (!isForBoss || !body || body->roleBaseType != RoleBaseType::Boss) return;
    if (const Ref<Collider> wall = object().get<Collider>()) wall->setEnabled(false);
    DestoryBuilding();
}
