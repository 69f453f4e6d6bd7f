#include "stage/GameSceneManager.h"

#include "combat/PlayerManager.h"
#include "foundation/ToCome.h"
#include "progress/DataManager.h"

static const Registered<GameSceneManager> registeredGameSceneManager;

Ref<GameSceneManager> GameSceneManager::Instance;

void GameSceneManager::onCreate() { Instance = this; }
void GameSceneManager::onEnable() {}
void GameSceneManager::InstatiatePet() { throw ToCome("GameSceneManager::InstatiatePet"); }
void GameSceneManager::SetSceneBuildings() { throw ToCome("GameSceneManager::SetSceneBuildings"); }
void GameSceneManager::GameStart() { throw ToCome("GameSceneManager::GameStart"); }
void GameSceneManager::InitPlayer() { throw ToCome("GameSceneManager::InitPlayer"); }
void GameSceneManager::InstatiateRole(int) { throw ToCome("GameSceneManager::InstatiateRole"); }
Ref<SceneObject> GameSceneManager::getFollowPet() const { throw ToCome("GameSceneManager::getFollowPet"); }
bool GameSceneManager::ChangePlayerOrPet() { throw ToCome("GameSceneManager::ChangePlayerOrPet"); }
void GameSceneManager::ChangePlayer(int, int, int, int, int) { throw ToCome("GameSceneManager::ChangePlayer"); }
bool GameSceneManager::GetIsCanTemUse(int) const { throw ToCome("GameSceneManager::GetIsCanTemUse"); }
void GameSceneManager::setFatalSkill() { throw ToCome("GameSceneManager::setFatalSkill"); }
void GameSceneManager::SetQte() { throw ToCome("GameSceneManager::SetQte"); }
Vec3 GameSceneManager::GetNearRebirthPos() const { throw ToCome("GameSceneManager::GetNearRebirthPos"); }
