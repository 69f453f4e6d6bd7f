#include "engine/physics/Shape.h"

#include "engine/World.h"
#include "engine/physics/Physics.h"

void Shape::onEnable() {
    world().physics->add(*this);
    shareWatch();
}

void Shape::onDisable() {
    shareWatch();
    world().physics->remove(*this);
}

void Shape::shareWatch() {
    // An object has one watcher: the first of its shapes, which passes the news on along a chain.
    Shape* last = nullptr;
    for (Component* one : object().components()) {
        auto* shape = dynamic_cast<Shape*>(one);
        if (!shape || !shape->isRunning()) continue;
        shape->next_ = nullptr;
        if (last)
            last->next_ = shape;
        else
            object().watchPose(shape);
        last = shape;
    }
    if (!last) object().watchPose(nullptr);
}

void Shape::poseChanged() {
    for (Shape* one = this; one; one = one->next_) one->changed();
}

void Shape::changed() {
    if (isRunning() && !stale_) world().physics->refreshLater(*this);
}
