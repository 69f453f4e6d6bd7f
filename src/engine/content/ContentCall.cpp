#include "engine/content/ContentCall.h"

#include "engine/World.h"
#include "engine/content/ContentReader.h"

#include <algorithm>

#include <nlohmann/json.hpp>

void ContentCall::run(Component& from, int number, const std::string& text) const {
    if (!*this) return;
    Component* const target = find(from.object());
    if (!target) throw std::runtime_error("there is no " + component + " to call " + operation + " on");
    const ComponentType& type = target->type();
    if (!type.call(*target, operation, number) && !type.call(*target, operation, text) &&
        !type.call(*target, operation))
        throw std::runtime_error(component + " has no operation " + operation);
}

Component* ContentCall::find(SceneObject& from) const {
    const ComponentType* type = ComponentType::named(component);
    if (!type) return nullptr;
    const auto fits = [&](const Component& one) { return type->includes(one); };
    for (SceneObject* at = &from; at; at = at->parent())
        if (Component* found = detail::findComponent(*at, fits)) return found;
    const auto search = [&](const auto& self, SceneObject& at) -> Component* {
        if (!at.isActive()) return nullptr;
        if (Component* found = detail::findComponent(at, fits)) return found;
        for (std::size_t i = 0; i < at.childCount(); ++i)
            if (Component* found = self(self, at.child(i))) return found;
        return nullptr;
    };
    if (Component* found = search(search, from)) return found;
    for (SceneObject* root : world().objects.roots())
        if (Component* found = search(search, *root)) return found;
    return nullptr;
}

void readValue(const Json& from, ContentCall& value, ContentReader& reader) {
    std::string text;
    reader.read(from, text);
    if (text.empty()) return;
    const std::size_t dot = text.find('.');
    value.component = text.substr(0, dot);
    value.operation = dot == std::string::npos ? "" : text.substr(dot + 1);
    const ComponentType* type = ComponentType::named(value.component);
    if (!type) return reader.fault("there is no component \"" + value.component + "\"");
    if (std::ranges::none_of(type->operations, [&](const Operation& one) { return one.name == value.operation; }))
        reader.fault("\"" + value.component + "\" has no operation \"" + value.operation + "\"");
}
