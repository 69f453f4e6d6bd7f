/*
 * Parses answers without throwing on bad syntax and reads members alike whether written as numbers
 * or texts. `readAnswer` always yields an object, so lookups by name work even on a broken answer.
 */
#include "sdk/ServerAnswer.h"

#include "foundation/Texts.h"

namespace {
constexpr int MostNested = 50; ///< deeper than any answer, and than writing one back could follow safely
} // namespace

Json readJson(const std::string& text) {
    bool tooDeep = false;
    const auto watch = [&](int depth, Json::parse_event_t, Json&) {
        // The flag outlasts the parse because dropping the deep parts alone could leave a
        // shortened value that looks whole.
        tooDeep |= depth > MostNested;
        return !tooDeep;
    };
    Json read = Json::parse(text, watch, false);
    return tooDeep ? Json() : read;
}

Json readAnswer(const std::string& text) {
    Json answer = readJson(text);
    return answer.is_object() ? answer : Json::object();
}

// Both 1 and "1" pass; true becomes "true" and doesn't.
bool isSuccess(const Json& answer) { return memberText(answer, "status") == "1"; }

std::string asText(const Json& value) { return value.is_string() ? value.get<std::string>() : value.dump(); }

std::string memberText(const Json& object, const std::string& name, const std::string& otherwise) {
    const auto found = object.find(name);
    // A member that is present but null gives the text "null", not `otherwise`.
    return found == object.end() ? otherwise : asText(*found);
}

std::optional<int> memberInt(const Json& object, const std::string& name) { return readInt(memberText(object, name)); }
