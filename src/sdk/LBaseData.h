#pragma once
#include <map>
#include <string>

/// The distribution channel of a build.
enum class LGameChannel : int {
    默认 = 0,
    奇虎360 = 1,
    腾讯 = 2,
    腾讯专版 = 3,
    百度 = 4,
    移动 = 5,
    移动MM = 7,
    联通 = 9,
    电信 = 10,
    悠悠村 = 12,
    PPS = 13,
    小米纯净包 = 14,
    安智包 = 15,
    陌陌包 = 16,
    乐视 = 17,
};

/// The maker's settings of this run, among them the parameters that the server sends.
class LBaseData {
public:
    static LBaseData& Instance();

    int appId = -1; ///< the game's id at the maker's service
    LGameChannel gameChannel = LGameChannel::默认;
    bool isOpenChannelIcon = false;
    std::string serverControlData;                        ///< the last good package list answer
    std::map<std::string, std::string> serverDynamicData; ///< the server's parameters

    /// A parameter of the server; the given value when it is absent or no number.
    static std::string GetServerParamS(const std::string& key, const std::string& otherwise);
    static int GetServerParamI(const std::string& key, int otherwise);
    static float GetServerParamF(const std::string& key, float otherwise);
    static bool GetServerParamB(const std::string& key, bool otherwise); ///< a whole number above 0
};
