#include "progress/DataManager.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/content/Preferences.h"
#include "foundation/ReadXML.h"

#include <cstdlib>

namespace {
constexpr const char* LanguageSaveKey = "SAVE_KEY_LANGUAGE";
constexpr int FollowDevice = -1;
} // namespace

void DataManager::SetGameLanguage(LanguageEnum lan) {
    CurrentLanguage = lan;
    world().preferences->set(LanguageSaveKey, static_cast<int>(lan));
    if (const std::string_view name = nameOf(lan); !name.empty())
        Language = ReadXML::LoadLanguage(fmt::format("LanguageConfig/{}Config", name));
}

LanguageEnum DataManager::GetChosenLanguage() {
    return static_cast<LanguageEnum>(
        world().preferences->getInt(LanguageSaveKey, static_cast<int>(LanguageEnum::Chinese)));
}

std::string DataManager::GetSystemLanguage() {
    const char* language = std::getenv("LANG");
    return language ? language : "";
}

void DataManager::initLanguage() {
    const int stored = world().preferences->getInt(LanguageSaveKey, FollowDevice);
    const bool isChinese = GetSystemLanguage().starts_with("zh");
    const LanguageEnum device = isChinese ? LanguageEnum::Chinese : LanguageEnum::English;
    SetGameLanguage(stored == FollowDevice ? device : static_cast<LanguageEnum>(stored));
    Log::info("当前语言 ： {}", nameOf(CurrentLanguage));
}
