#include "foundation/ReadXML.h"

#include "engine/World.h"
#include "engine/content/Resources.h"
#include "foundation/Texts.h"

#include <stdexcept>

#include <fmt/core.h>
#include <pugixml.hpp>

namespace {

template <class... Args>
[[noreturn]] void fail(fmt::format_string<Args...> text, Args&&... args) {
    throw std::runtime_error(fmt::format(text, std::forward<Args>(args)...));
}

pugi::xml_node load(const std::string& path, pugi::xml_document& document) {
    const auto text = world().resources->text(path);
    if (!text) fail("there is no \"{}\"", path);
    const pugi::xml_parse_result result = document.load_buffer(text->data(), text->size());
    if (!result) fail("{}: at {}: {}", path, result.offset, result.description());
    return document.document_element();
}

template <class T>
bool take(const std::optional<T>& number, T& value) {
    value = number.value_or(0);
    return number.has_value();
}

} // namespace

bool ReadXML::parse(std::string_view text, int& value) { return take(readInt(text), value); }
bool ReadXML::parse(std::string_view text, float& value) { return take(readFloat(text), value); }
bool ReadXML::parse(std::string_view text, std::string& value) {
    value = text;
    return true;
}

void ReadXML::Read(const std::string& path, const std::vector<Column>& columns, const std::function<void*()>& addRow) {
    pugi::xml_document document;
    int count = 0;
    for (const pugi::xml_node element : load(path, document)) {
        if (element.type() != pugi::node_element) continue;
        void* row = addRow();
        ++count;
        for (const Column& column : columns) {
            const pugi::xml_attribute attribute = element.attribute(column.name);
            if (attribute && !column.set(row, attribute.value()))
                fail("{}: row {}: {}=\"{}\" is no number", path, count, column.name, attribute.value());
        }
    }
}

std::unordered_map<std::string, std::string> ReadXML::LoadLanguage(const std::string& name) {
    pugi::xml_document document;
    const pugi::xml_node root = load(name, document);
    if (std::string_view(root.name()) != "Languages")
        fail("{}: the root is \"{}\", not \"Languages\"", name, root.name());
    const pugi::xpath_query innerText("string()");
    std::unordered_map<std::string, std::string> texts;
    for (const pugi::xml_node entry : root) {
        if (entry.type() != pugi::node_element) continue;
        if (!texts.try_emplace(entry.name(), innerText.evaluate_string(entry)).second)
            fail("{}: there are two \"{}\"", name, entry.name());
    }
    return texts;
}
