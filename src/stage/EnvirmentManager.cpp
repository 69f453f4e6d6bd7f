#include "stage/EnvirmentManager.h"

#include "engine/World.h"

static const Registered<EnvirmentManager> registered;

Ref<EnvirmentManager> EnvirmentManager::Instance() {
    static Ref<EnvirmentManager> instance;
    if (!instance) instance = world().objects.first<EnvirmentManager>();
    return instance;
}

void EnvirmentManager::StartTimeScale(float timeScale, float duration) { run(TimeEffect(timeScale, duration)); }

Sequence EnvirmentManager::TimeEffect(float timeScale, float duration) {
    world().clock.setScale(timeScale);
    co_await realSeconds(duration);
    world().clock.setScale(1);
}

void EnvirmentManager::SetColor(Color, const SceneFogConfig&, float, float) {}
