#include "enemies/BossMood.h"

#include <utility>

static const Registered<BossMood> registeredBossMood;
static const RegisteredBehaviour<AngerNormalBoss, WeakNormalBoss> registeredBossMoodStates;

void BossMood::onCreate() {
    boss = object().inParents<Boss>();
    look = object().all<Animator>().back();
}

void BossMood::onFrame() {
    enum Mood { Calm, Angry, Weak };
    look->set("Mood", boss->isWeak ? Weak : boss->isAnger ? Angry : Calm);
    if (!std::exchange(wasAngry, boss->isAnger) && boss->isAnger && fury) boss->SetSkin(fury);
}
