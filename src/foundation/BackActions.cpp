#include "foundation/BackActions.h"

#include "engine/SceneObject.h"

#include <algorithm>

void BackActions::Add(Component& panel, std::function<void()> action) {
    Remove(panel);
    entries_.push_back({panel, std::move(action)});
}

void BackActions::Remove(Component& panel) {
    std::erase_if(entries_, [&](const Entry& one) { return !one.panel || one.panel.get() == &panel; });
}

const BackActions::Entry* BackActions::Newest() const {
    // A closed panel is still there until its last frame ends.
    const auto found = std::find_if(entries_.rbegin(), entries_.rend(), [](const Entry& one) {
        return one.panel && one.panel->isRunning() && !one.panel->object().isDestroyed();
    });
    return found == entries_.rend() ? nullptr : &*found;
}

void BackActions::RunLast() const {
    const Entry* newest = Newest();
    if (!newest) return;
    const auto action = newest->action;
    action();
}
