#include "combat/PlayerManager.h"

#include "combat/PetSkill.h"
#include "combat/Player.h"
#include "engine/Log.h"
#include "engine/World.h"
#include "engine/physics/Physics.h"
#include "foundation/ConstData.h"
#include "foundation/ResourcePool.h"
#include "progress/PlayerRecord.h"
#include "stage/CameraManager.h"

static const Registered<PlayerManager> registeredPlayerManager;

Ref<PlayerManager> PlayerManager::Instance;

void PlayerManager::onStart() {
    Log::info("EndPlayerManager{}", realTime());
    object().keepAcrossScenes();
    Instance = this;
    ResourcePool& pool = ResourcePool::Instance();
    pool.init();
    pool.StartPreSpawn(pool.PreSpawnDelaytime);
}

void PlayerManager::InitPetSkillObj() {
    constexpr std::size_t Each = 4;
    for (const Ref<SceneObject>& pet : petPrefabs) ResourcePool::Instance().Stock(*pet, Each);
}

SceneObject& PlayerManager::GetPetSkillObj(int petId) const {
    SceneObject& actor =
        ResourcePool::Instance().Spawn(PetSkillPrefabs.at(petId), Player::Instance->object().position());
    actor.hide();
    return actor;
}

void PlayerManager::ReleasePetSkill(int petId, SceneObject& obj) const {
    if (ResourcePool::Instance().IsPooled(*PetSkillPrefabs.at(petId)))
        obj.hide();
    else
        obj.destroy();
}

/// So far from the hero, or as far as there is neither a wall nor a pit.
static float freeWay(const SceneObject& hero, float way) {
    constexpr float Body = 0.5F, Step = 0.25F, Deepest = 20;
    constexpr Layers::Mask solid = ConstData::GroundLayerMask | ConstData::DefaultLayerMask | ConstData::BoardLayerMask;
    const Vec3 chest = hero.position() + Up, side = way < 0 ? -Forward : Forward;
    Physics& physics = *world().physics;
    const auto isFree = [&](float reach) {
        return !physics.ray(chest, side, reach + Body, solid) &&
               physics.ray(chest + side * (reach + Body), -Up, Deepest, solid);
    };
    for (float reach = std::abs(way); reach > 0; reach -= Step)
        if (isFree(reach)) return std::copysign(reach, way);
    return 0;
}

void PlayerManager::SetWithPetSkill(int skillIndex, PetDir petDir, bool isPetQStart) const {
    SceneObject& actor = GetPetSkillObj(PlayerRecord::Instance->curPetI);
    const Ref<PetSkill> pet = actor.get<PetSkill>();
    const SceneObject& hero = Player::Instance->object();
    const Vec3 ahead = Player::Instance->isLookRight ? Forward : -Forward;
    const Vec3 offset = pet->skillPos.at(skillIndex), at = hero.position();
    if (petDir == PetDir::FaceToScreen) {
        actor.lookAlong(Right);
        actor.setPosition({at.x + offset.x, at.y, CameraManager::Instance->MainCamera->object().position().z});
    } else {
        actor.lookAlong(petDir == PetDir::FaceToPlayer ? -ahead : ahead);
        actor.setPosition({at.x + offset.x, at.y, at.z + freeWay(hero, ahead.z * offset.z)});
    }
    if (isPetQStart) return;
    actor.show();
    pet->SetSkill(skillIndex);
}
