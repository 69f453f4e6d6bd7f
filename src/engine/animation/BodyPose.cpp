#include "engine/animation/BodyPose.h"

#include "engine/SceneObject.h"

#include <algorithm>
#include <cmath>

BodyPose::Place BodyPose::placeOf(const SceneObject& object) {
    return {object.localPosition(), object.localRotation(), object.localScale()};
}

void BodyPose::find(SceneObject& body, const std::vector<std::string>& parts) {
    ++changes_;
    parts_.clear();
    for (const std::string& path : parts) {
        Part& made = parts_.emplace_back();
        SceneObject* found = detail::findBelow(body, path);
        if (!found) continue;
        made.object = found;
        made.laidOut = placeOf(*found);
        made.laidOutOn = found->isSwitchedOn();
    }
}

void BodyPose::enter(const AnimatorGraph::State& state, double ease) {
    ++changes_;
    ease_ = ease;
    eased_ = 0;
    settled_ = false;
    for (Part& part : parts_) {
        part.ofClip = 0;
        if (part.object) part.from = placeOf(*part.object);
    }
    for (std::size_t i = 0; i < state.parts.size(); ++i) {
        const Clip::Track& track = state.clip->tracks[i];
        Part& part = parts_[state.parts[i]];
        part.ofClip |=
            (track.move.isEmpty() ? 0 : Move) | (track.turn.isEmpty() ? 0 : Turn) | (track.scale.isEmpty() ? 0 : Scale);
        part.moved |= part.ofClip;
    }
}

void BodyPose::show(const AnimatorGraph::State& state, double rounds, double seconds) {
    if (settled_) return;
    eased_ += seconds;
    for (Part& part : parts_) {
        part.goal = part.laidOut;
        part.wanted = AsLaidOut;
    }
    const double round = state.loops ? rounds - std::floor(rounds) : std::clamp(rounds, 0.0, 1.0);
    for (std::size_t i = 0; i < state.parts.size(); ++i) {
        const Clip::Track& track = state.clip->tracks[i];
        const double time = round * state.clip->length;
        Part& part = parts_[state.parts[i]];
        if (!track.move.isEmpty()) part.goal.position += track.move.at(time);
        if (!track.turn.isEmpty()) part.goal.rotation = part.goal.rotation * fromAngles(track.turn.at(time));
        if (!track.scale.isEmpty()) part.goal.scale *= track.scale.at(time);
        for (const auto& [from, on] : track.show)
            if (time >= from - 1e-9) part.wanted = on ? On : Off;
    }
    const bool eased = eased_ >= ease_;
    settled_ = eased && (!state.clip || (!state.loops && rounds >= 1));
    write(eased ? 1 : static_cast<float>(eased_ / ease_));
    switchParts();
}

void BodyPose::reset() {
    for (Part& part : parts_) {
        part.goal = part.laidOut;
        part.wanted = AsLaidOut;
        part.ofClip = 0;
    }
    settled_ = true;
    write(1);
    switchParts();
}

void BodyPose::write(float progress) {
    const auto between = [progress](const auto& from, const auto& goal) {
        return progress < 1 ? blend(from, goal, progress) : goal;
    };
    for (Part& part : parts_) {
        if (!part.moved || !part.object) continue;
        SceneObject& object = *part.object;
        if (part.moved & Move) object.setLocalPosition(between(part.from.position, part.goal.position));
        if (part.moved & Turn) object.setLocalRotation(between(part.from.rotation, part.goal.rotation));
        if (part.moved & Scale) object.setLocalScale(between(part.from.scale, part.goal.scale));
        if (progress == 1) part.moved = part.ofClip;
    }
}

void BodyPose::switchParts() {
    const unsigned mine = changes_;
    for (std::size_t i = 0; changes_ == mine && i < parts_.size(); ++i) {
        Part& part = parts_[i];
        if (std::exchange(part.shown, part.wanted) == part.wanted || !part.object) continue;
        part.object->setActive(part.wanted == AsLaidOut ? part.laidOutOn : part.wanted == On);
    }
}
