#include "sdk/LChannelID.h"

#include "sdk/LCorvalin.h"

#include <initializer_list>

namespace {
bool IsOneOf(std::initializer_list<const char*> ids) {
    const std::string current = LChannelID::Current();
    for (const char* id : ids)
        if (current == id) return true;
    return false;
}
} // namespace

std::string LChannelID::Current() { return LCorvalin::Instance() ? LCorvalin::Instance()->getChannelID() : ""; }

bool LChannelID::IsQihoo() { return IsOneOf({"0000843"}); }
bool LChannelID::IsBaidu() { return IsOneOf({"0001214", "0002150", "0000700"}); }
bool LChannelID::IsOppo() { return IsOneOf({"0002275", "0001142"}); }
bool LChannelID::IsCM() { return IsOneOf({"1000000"}); }
bool LChannelID::IsCMMM() { return IsOneOf({"0001582"}); }
bool LChannelID::IsCU() { return IsOneOf({UnicomChannel}); }
bool LChannelID::IsCT() { return IsOneOf({"3000000", "0002160"}); }
bool LChannelID::Is8061() { return IsOneOf({"0001062"}); }
bool LChannelID::IsHuawei() { return IsOneOf({"0000699"}); }
bool LChannelID::IsVIVO() { return IsOneOf({"0002427"}); }
bool LChannelID::IsPPS() { return IsOneOf({"0002195", "0002196", "0002197", "0002341", "0002343"}); }
bool LChannelID::IsAliOS() { return IsOneOf({"0002490"}); }
