#include "stage/GameSceneManager.h"

#include "combat/PlayerManager.h"
#include "progress/DataManager.h"

static const Registered<GameSceneManager> registeredGameSceneManager;

Ref<GameSceneManager> GameSceneManager::Instance;

void GameSceneManager::InstatiatePet() {
    if (followPet) return;
    for (const PlayerManager::FollowPet& one : PlayerManager::Instance->FollowPets)
        if (one.petId == DataManager::Instance->curPetI && one.followPet)
            followPet = one.followPet->copy(birthPoint->position(), birthPoint->rotation());
}
