#include "progress/Stored.h"

#include "engine/World.h"
#include "engine/content/Preferences.h"
#include "progress/LPlayerUtils.h"

template <>
int Stored<int>::read() const {
    return world().preferences->getInt(key_, otherwise_);
}
template <>
float Stored<float>::read() const {
    return world().preferences->getFloat(key_, otherwise_);
}
template <>
std::string Stored<std::string>::read() const {
    return world().preferences->getText(key_, otherwise_);
}
template <>
LocalTime Stored<LocalTime>::read() const {
    return parseLocalTime(world().preferences->getText(key_)).value_or(otherwise_);
}
template <>
int Stored<int, std::string>::read() const {
    return LPlayerUtils::GetInt(key_, otherwise_);
}

template <>
void Stored<int>::write(const int& value) {
    world().preferences->set(key_, value);
}
template <>
void Stored<float>::write(const float& value) {
    world().preferences->set(key_, value);
}
template <>
void Stored<std::string>::write(const std::string& value) {
    world().preferences->set(key_, value);
}
template <>
void Stored<LocalTime>::write(const LocalTime& value) {
    world().preferences->set(key_, toText(value));
}
template <>
void Stored<int, std::string>::write(const int& value) {
    LPlayerUtils::Save(key_, value);
}

namespace {
auto dayOf(LocalTime moment) { return std::chrono::floor<std::chrono::days>(moment); }
} // namespace

bool isAnotherDay(LocalTime moment) { return dayOf(moment) != dayOf(world().clock.now()); }
bool isPastDay(LocalTime moment) { return dayOf(moment) < dayOf(world().clock.now()); }
