#include "engine/content/Preferences.h"

Preferences::Preferences(const std::filesystem::path&) {}
Preferences::~Preferences() = default;
void Preferences::write() {}
