#pragma once
#include "engine/Field.h"

#include <string>

/// An operation that content names: "PanelShop.OnClickMenu" calls it on the nearest PanelShop, on the object itself or
/// above. An operation that takes a number or a text gets the one given.
struct ContentCall {
    std::string component, operation;

    explicit operator bool() const { return !operation.empty(); }
    /// Does nothing when content named none; throws when there is no such component above.
    void run(Component& from, int number = 0, const std::string& text = {}) const;
};

/// Reports a class or an operation that does not exist.
void readValue(const Json& from, ContentCall& value, ContentReader& reader);
