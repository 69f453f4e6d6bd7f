#include "engine/ComponentType.h"

#include <map>

namespace {
std::map<std::string_view, const ComponentType*>& registry() {
    static std::map<std::string_view, const ComponentType*> all;
    return all;
}

const Operation* findOperation(const ComponentType& type, std::string_view name) {
    for (const Operation& one : type.operations)
        if (one.name == name) return &one;
    return nullptr;
}
} // namespace

const Field* ComponentType::field(std::string_view fieldName) const {
    for (const Field& one : fields)
        if (one.name == fieldName) return &one;
    return nullptr;
}

const ComponentType* ComponentType::named(std::string_view name) {
    const auto found = registry().find(name);
    return found == registry().end() ? nullptr : found->second;
}

std::vector<const ComponentType*> ComponentType::registered() {
    std::vector<const ComponentType*> all;
    for (const auto& [name, type] : registry()) all.push_back(type);
    return all;
}

void ComponentType::add(const ComponentType& type) { registry().emplace(type.name, &type); }

bool ComponentType::call(Component& on, std::string_view operation) const {
    const Operation* found = findOperation(*this, operation);
    if (!found || !found->plain) return false;
    found->plain(on);
    return true;
}

bool ComponentType::call(Component& on, std::string_view operation, int argument) const {
    const Operation* found = findOperation(*this, operation);
    if (!found || !found->withInt) return false;
    found->withInt(on, argument);
    return true;
}

bool ComponentType::call(Component& on, std::string_view operation, const std::string& argument) const {
    const Operation* found = findOperation(*this, operation);
    if (!found || !found->withText) return false;
    found->withText(on, argument);
    return true;
}
