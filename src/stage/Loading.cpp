#include "stage/Loading.h"

#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "stage/GameManager.h"

static const Registered<Loading> registeredLoading;

void Loading::onEnable() {
    Log::info("loading 3s ");
    callLater(4, [this] { loadEnd(); });
}

void Loading::loadEnd() {
    GameManager::Instance->gamestate = GameState::Pause;
    object().hide();
}
