#pragma once
#include "engine/Ref.h"

#include <functional>
#include <vector>

class Component;

/// What the back key does: the newest action whose panel is still at work. A panel adds its action when it is enabled
/// and need not take it back, however it closes.
class BackActions {
public:
    /// One for each panel; adding again renews it and puts it on top.
    void Add(Component& panel, std::function<void()> action);
    void Remove(Component& panel);

    /// Runs the newest action; it stays until its panel goes.
    void RunLast() const;

private:
    struct Entry {
        Ref<Component> panel;
        std::function<void()> action;
    };
    std::vector<Entry> entries_;
};
