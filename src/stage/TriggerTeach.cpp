#include "stage/TriggerTeach.h"

#include "combat/RoleKinds.h"
#include "engine/Log.h"
#include "foundation/UIManager.h"
#include "hud/GamePanel.h"

static const Registered<TriggerTeach> registeredTriggerTeach;

void TriggerTeach::onStart() {
    if (object().layer() != Layers::number("Shield")) Log::info("{}的layer层级设为Shield层", object().name);
}

void TriggerTeach::onTriggerEnter(SceneObject& other) {
    if (!IsHeroOrPet(other)) return;
    UIManager::mInstance().panelGame->SetTeach(triggerTeachEnum);
    object().destroy();
}
