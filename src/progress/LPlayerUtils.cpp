#include "progress/LPlayerUtils.h"

#include "engine/World.h"
#include "engine/content/Preferences.h"

#include <charconv>

#include <fmt/format.h>

namespace {

template <class Number>
Number getNumber(const std::string& key, Number otherwise) {
    if (!LPlayerUtils::HasKey(key)) return otherwise;
    const std::string text = world().preferences->getText(key);
    Number value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size() ? value : 0;
}

} // namespace

int LPlayerUtils::GetInt(const std::string& key, int defaultValue) { return getNumber(key, defaultValue); }
float LPlayerUtils::GetFloat(const std::string& key, float defaultValue) { return getNumber(key, defaultValue); }
std::string LPlayerUtils::GetString(const std::string& key, const std::string& defaultValue) {
    return world().preferences->getText(key, defaultValue);
}

void LPlayerUtils::Save(const std::string& key, const std::string& value) { world().preferences->set(key, value); }
void LPlayerUtils::Save(const std::string& key, int value) { Save(key, fmt::to_string(value)); }
void LPlayerUtils::Save(const std::string& key, float value) { Save(key, fmt::to_string(value)); }

bool LPlayerUtils::HasKey(const std::string& key) { return world().preferences->has(key); }
