#include "combat/PlayerManager.h"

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
