#pragma once
#include "engine/Field.h"

#include <string>

/// An operation that content names: "PanelShop.OnClickMenu" calls it on the nearest PanelShop or what is derived from
/// it, on the object itself or above, else below it, else on the first in the scene. An operation that takes a number
/// or a text gets the one given.
struct ContentCall {
    std::string component, operation;

    explicit operator bool() const { return !operation.empty(); }
    /// Does nothing when content named none; throws when there is no such component.
    void run(Component& from, int number = 0, const std::string& text = {}) const;

private:
    Component* find(SceneObject& from) const;
};

/// Reports a class or an operation that does not exist.
void readValue(const Json& from, ContentCall& value, ContentReader& reader);
