#pragma once
/// Reading the services' answers, which write the same value now as a number and now as a text.

#include "engine/Field.h"

#include <optional>
#include <string>

#include <nlohmann/json.hpp>

/// Any JSON value; nothing when the text is none or nested without end.
Json readJson(const std::string& text);
/// The answer as a JSON object; an empty one when it is none.
Json readAnswer(const std::string& text);

/// Whether the service says that it did what was asked.
bool isSuccess(const Json& answer);

/// A value in text form: texts as they stand, anything else as JSON writes it.
std::string asText(const Json& value);

/// A member in text form; the given text when it is absent.
std::string memberText(const Json& object, const std::string& name, const std::string& otherwise = {});
/// A member as a whole number, also when it is written as a text.
std::optional<int> memberInt(const Json& object, const std::string& name);
