#pragma once
#include <string>

/// Tests of the build's channel id, seven digits that the phone's Java side reports.
class LChannelID {
public:
    static constexpr const char* TestChannel = "9999999";
    static constexpr const char* UnicomChannel = "2000000";

    static std::string Current(); ///< empty when there is none

    static bool IsQihoo();
    static bool IsBaidu();
    static bool IsOppo();
    static bool IsCM();
    static bool IsCMMM();
    static bool IsCU();
    static bool IsCT();
    static bool Is8061();
    static bool IsHuawei();
    static bool IsVIVO();
    static bool IsPPS();
    static bool IsAliOS();
    static bool IsOperators() { return IsCT() || IsCM() || IsCMMM() || IsCU(); } ///< a phone carrier's build
};
