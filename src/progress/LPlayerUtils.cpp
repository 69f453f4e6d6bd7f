#include "progress/LPlayerUtils.h"

#include "engine/World.h"
#include "engine/content/Preferences.h"
#include "foundation/Texts.h"

#include <fmt/format.h>

int LPlayerUtils::GetInt(const std::string& key, int defaultValue) {
    return HasKey(key) ? readInt(GetString(key, "")).value_or(0) : defaultValue;
}
float LPlayerUtils::GetFloat(const std::string& key, float defaultValue) {
    return HasKey(key) ? readFloat(GetString(key, "")).value_or(0) : defaultValue;
}
std::string LPlayerUtils::GetString(const std::string& key, const std::string& defaultValue) {
    return world().preferences->getText(key, defaultValue);
}

void LPlayerUtils::Save(const std::string& key, const std::string& value) { world().preferences->set(key, value); }
void LPlayerUtils::Save(const std::string& key, int value) { Save(key, fmt::to_string(value)); }
void LPlayerUtils::Save(const std::string& key, float value) { Save(key, fmt::to_string(value)); }
void LPlayerUtils::Save() { world().preferences->write(); }

bool LPlayerUtils::HasKey(const std::string& key) { return world().preferences->has(key); }
