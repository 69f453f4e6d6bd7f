#include "engine/content/ContentCall.h"

#include "engine/SceneObject.h"
#include "engine/content/ContentReader.h"

#include <algorithm>

#include <nlohmann/json.hpp>

void ContentCall::run(Component& from, int number, const std::string& text) const {
    if (!*this) return;
    for (SceneObject* at = &from.object(); at; at = at->parent())
        for (Component* one : at->components()) {
            const ComponentType& type = one->type();
            if (type.name != component) continue;
            if (type.call(*one, operation, number) || type.call(*one, operation, text) || type.call(*one, operation))
                return;
            throw std::runtime_error(component + " has no operation " + operation);
        }
    throw std::runtime_error("no " + component + " above to call " + operation + " on");
}

void readValue(const Json& from, ContentCall& value, ContentReader& reader) {
    std::string text;
    detail::readValue(from, text, reader);
    if (text.empty()) return;
    const std::size_t dot = text.find('.');
    value.component = text.substr(0, dot);
    value.operation = dot == std::string::npos ? "" : text.substr(dot + 1);
    const ComponentType* type = ComponentType::named(value.component);
    if (!type) return reader.fault("there is no component \"" + value.component + "\"");
    if (std::none_of(type->operations.begin(), type->operations.end(),
                     [&](const Operation& one) { return one.name == value.operation; }))
        reader.fault("\"" + value.component + "\" has no operation \"" + value.operation + "\"");
}
