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

void BackActions::RunLast() const {
    // A closed panel is still there until its last frame ends.
    const auto newest = std::ranges::find_if(entries_.rbegin(), entries_.rend(), [](const Entry& one) {
        return one.panel && one.panel->isRunning() && !one.panel->object().isDestroyed();
    });
    if (newest == entries_.rend()) return;
    // It may open panels, which add theirs.
    const auto action = newest->action;
    action();
}
