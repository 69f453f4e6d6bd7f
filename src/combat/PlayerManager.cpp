#include "combat/PlayerManager.h"

#include "combat/PetSkill.h"
#include "combat/Player.h"
#include "engine/Log.h"
#include "engine/World.h"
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
        actor.setPosition({at.x + offset.x, at.y, at.z + ahead.z * offset.z});
    }
    if (isPetQStart) return;
    actor.show();
    pet->SetSkill(skillIndex);
}
