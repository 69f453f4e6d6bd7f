/*
 * Queues reports about fingers and keys as they come in and turns them, once per frame, into the
 * state that is read during that frame. `beginFrame` first clears the marks that last one frame,
 * then works through the queue in order. A report that follows too closely on another change of
 * the same key or finger stays queued for a later frame.
 */
#include "engine/input/Input.h"

#include <algorithm>

const Finger* Input::finger(int id) const {
    const auto found = std::ranges::find_if(fingers_, [&](const Finger& one) { return one.id == id; });
    return found == fingers_.end() ? nullptr : &*found;
}

void Input::touch(int finger, Vec2 position) { reports_.push_back({Report::Kind::Touch, finger, position}); }
void Input::lift(int finger) { reports_.push_back({Report::Kind::Lift, finger}); }
void Input::press(Key key) { reports_.push_back({Report::Kind::Press, static_cast<int>(key)}); }
void Input::release(Key key) { reports_.push_back({Report::Kind::Release, static_cast<int>(key)}); }

void Input::breakTouches() {
    // Relies on the order of the enumerators: Touch, Lift and Break are dropped, key reports stay.
    std::erase_if(reports_, [](const Report& one) { return one.kind <= Report::Kind::Break; });
    for (const Finger& one : fingers_) reports_.push_back({Report::Kind::Break, one.id});
}

void Input::beginFrame() {
    std::erase_if(fingers_, [](const Finger& one) { return one.phase == Finger::Phase::Ended; });
    for (Finger& one : fingers_) {
        one.phase = Finger::Phase::Held;
        one.movement = Vec2(0);
    }
    down_ = up_ = 0;
    takeReports();
    if (onKeys) {
        onKeys();
        // Takes in what the callback has just reported, so that it counts in this frame.
        takeReports();
    }

    typed_.swap(typing_);
    typing_.clear();
    screenChanged_ = screen_ != lastScreen_;
    lastScreen_ = screen_;
}

void Input::takeReports() {
    std::erase_if(reports_, [this](const Report& one) { return take(one); });
}

bool Input::take(const Report& report) {
    using enum Finger::Phase;
    // The mask keeps the shift in range for finger ids too: -1 becomes 63.
    const std::uint64_t key = std::uint64_t{1} << (report.id & 63);
    switch (report.kind) {
    case Report::Kind::Press:
        // One change per key and frame: if press and release arrive together, the release waits
        // for the next frame.
        if ((down_ | up_) & key) return false;
        if (!(held_ & key)) down_ |= key;
        held_ |= key;
        return true;
    case Report::Kind::Release:
        if ((down_ | up_) & key) return false;
        if (held_ & key) up_ |= key;
        held_ &= ~key;
        return true;
    default: break;
    }

    const auto finger = std::ranges::find_if(fingers_, [&](const Finger& one) { return one.id == report.id; });
    if (finger == fingers_.end()) {
        // A lift or break of an unknown finger is used up without effect.
        if (report.kind == Report::Kind::Touch) fingers_.push_back({report.id, Began, report.position});
        return true;
    }
    if (finger->phase == Began || finger->phase == Ended) return false;
    if (report.kind == Report::Kind::Touch) {
        // Several moves in one frame add up: from 10 to 14 to 11 gives 4 - 3 = 1.
        finger->movement += report.position - finger->position;
        finger->position = report.position;
        if (finger->movement != Vec2(0)) finger->phase = Moved;
    } else {
        finger->phase = Ended;
        finger->broken = report.kind == Report::Kind::Break;
    }
    return true;
}
