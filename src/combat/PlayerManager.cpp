#include "combat/PlayerManager.h"

#include "combat/Player.h"
#include "engine/Log.h"
#include "engine/World.h"
#include "foundation/ResourcePool.h"

static const Registered<PlayerManager> registeredPlayerManager;

Ref<PlayerManager> PlayerManager::Instance;

void PlayerManager::onStart() {
    Log::info("EndPlayerManager{}", realTime());
    object().keepAcrossScenes();
    Instance = this;
    ResourcePool::Instance().init();
}

SceneObject& PlayerManager::GetPetSkillObj(int petId) const {
    SceneObject& actor =
        ResourcePool::Instance().Spawn(PetSkillPrefabs.at(petId), Player::Instance->object().position());
    actor.hide();
    return actor;
}
