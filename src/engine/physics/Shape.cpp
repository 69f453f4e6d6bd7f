#include "engine/physics/Shape.h"

#include "engine/World.h"
#include "engine/physics/Physics.h"

void Shape::onEnable() {
    world().physics->add(*this);
    object().watchPose(*this);
}

void Shape::onDisable() {
    object().unwatchPose(*this);
    world().physics->remove(*this);
}

void Shape::changed() {
    if (isRunning() && !stale_) world().physics->refreshLater(*this);
}
