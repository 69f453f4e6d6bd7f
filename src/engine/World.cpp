#include "engine/World.h"

#include "engine/animation/Animators.h"
#include "engine/canvas/Interface.h"
#include "engine/content/Preferences.h"
#include "engine/content/Resources.h"
#include "engine/effects/Effects.h"
#include "engine/effects/Tweens.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sounds.h"

#include <stdexcept>

namespace {
World* running = nullptr;
} // namespace

World& world() { return *running; }

World::World(const Settings& settings)
    : random(settings.seed), preferences(std::make_unique<Preferences>(settings.preferences)),
      resources(std::make_unique<Resources>(settings.assets)), input(std::make_unique<Input>()),
      interface(std::make_unique<Interface>()), physics(std::make_unique<Physics>()),
      tweens(std::make_unique<Tweens>()), animators(std::make_unique<Animators>()),
      effects(std::make_unique<Effects>()), sounds(std::make_unique<Sounds>()) {
    if (running) throw std::logic_error("there is a world already");
    running = this;
}

World::~World() {
    objects.tellQuit();
    objects.clear();
    preferences->write();
    while (!singles_.empty()) singles_.pop_back();
    running = nullptr;
}

void World::step(double realSeconds) {
    clock.beginFrame(realSeconds);
    objects.runStarts();

    input->beginFrame();
    interface->dispatchEvents();

    while (clock.beginPhysicsStep()) {
        objects.runStarts();
        objects.runPhysicsSteps();
        physics->step();
    }
    clock.endPhysicsSteps();

    objects.runStarts();
    objects.runFrames();
    sequences.step();
    tweens->step();
    animators->step();
    effects->step();
    objects.runStarts(); // what was switched on since has its late step in this frame too
    objects.runLateFrames();
    objects.runStarts(); // before anyone sees it: a page would show what stands in its template
    animators->step();   // those that the late frames have switched on: a skill's light is drawn in its first pose
    effects->begin();    // and the puffs that hide how somebody comes

    sounds->step();
    if (draw) draw();

    sequences.endOfFrame();
    scenes.change();
    objects.removeDoomed();
    preferences->write();
}

void World::setPaused(bool paused) {
    objects.tellPause(paused);
    if (paused) preferences->write();
}
