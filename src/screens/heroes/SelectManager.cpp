#include "screens/heroes/SelectManager.h"

static const Registered<SelectManager> registered;

Ref<SelectManager> SelectManager::self;

void SelectManager::CloseRole() {
    for (const Ref<SceneObject>& hero : uiPlayers) hero->hide();
}
