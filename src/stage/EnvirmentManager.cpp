#include "stage/EnvirmentManager.h"

#include "foundation/Singleton.h"

static const Registered<EnvirmentManager> registeredEnvirmentManager;

Ref<EnvirmentManager> EnvirmentManager::Instance() { return findPlaced<EnvirmentManager>(); }

void EnvirmentManager::StartTimeScale(float timeScale, float duration) { run(TimeEffect(timeScale, duration)); }

Sequence EnvirmentManager::TimeEffect(float timeScale, float duration) {
    world().clock.setScale(timeScale);
    co_await realSeconds(duration);
    world().clock.setScale(1);
}

void EnvirmentManager::SetColor(Color, const SceneFogConfig&, float, float) {}
