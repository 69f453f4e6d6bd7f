#include "engine/effects/Timeline.h"

#include "engine/SceneObject.h"
#include "engine/World.h"
#include "engine/effects/Effects.h"

static const Registered<Timeline> registeredTimeline;

void Timeline::onCreate() {
    if (!clip) return;
    AnimatorGraph::Motion motion{clip};
    std::vector<std::string> parts;
    for (const Clip::Track& track : clip->tracks) {
        motion.parts.push_back(static_cast<int>(parts.size()));
        parts.push_back(track.part);
    }
    state_.motions = {motion};
    state_.length = clip->length;
    pose_.find(*this, parts);
}

void Timeline::onEnable() {
    world().effects->timelines.push_back(this);
    time_ = 0;
    playing_ = true;
    begun_ = false;
    pose_.enter(state_, 0);
}

void Timeline::onDisable() {
    std::erase(world().effects->timelines, this);
    playing_ = false;
}

void Timeline::step() {
    if (std::exchange(begun_, true)) time_ += frameTime();
    show();
}

void Timeline::skip() {
    if (!playing_) return;
    time_ = state_.length;
    if (begun_) show();
}

void Timeline::show() {
    const bool isOver = !clip || time_ >= state_.length - TimeTolerance;
    // Over before the last things are switched: they may hide or skip this cutscene, and its end is still told once.
    if (isOver) playing_ = false;
    if (clip) pose_.show(state_, isOver ? 1 : time_ / state_.length, 0);
    if (!isOver) return;
    pose_.finish();
    if (const auto call = finished) guarded(this, "finished", call);
}
