#include "screens/heroes/SelectManager.h"

static const Registered<SelectManager> registeredSelectManager;

Ref<SelectManager> SelectManager::self;

void SelectManager::CloseRole() {
    for (const Ref<SceneObject>& hero : uiPlayers) hero->hide();
}
