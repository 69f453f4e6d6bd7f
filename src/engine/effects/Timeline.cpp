#include "engine/effects/Timeline.h"

#include "engine/World.h"
#include "engine/effects/Effects.h"

static const Registered<Timeline> registered;

void Timeline::onEnable() {
    world().effects->timelines.push_back(this);
    time_ = 0;
    playing_ = true;
}

void Timeline::onDisable() {
    std::erase(world().effects->timelines, this);
    playing_ = false;
}

void Timeline::step() {
    time_ += frameTime();
    skip();
}

void Timeline::skip() {
    if (!playing_) return;
    playing_ = false;
    if (finished) guarded(this, "finished", finished);
}
