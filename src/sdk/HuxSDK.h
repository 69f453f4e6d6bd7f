#pragma once
#include "engine/SceneObject.h"
#include "sdk/JavaBridge.h"

enum class PushType : int {
    AD = 0,      ///< fills the screen
    Video = 1,   ///< pays a reward
    HuxWall = 3, ///< the maker's offers
};

/// How an advert went.
enum class AdPlayResultCode : int {
    成功 = 0,
    VIP跳过 = 1, ///< skipped for a privileged player; counts as watched
    CD = 2,      ///< too soon: the number is the seconds left
    上限 = 3,    ///< the day's limit
    其他广告播放中 = 4,
    无数据 = 5, ///< none there
    跳过 = 6,
    未知 = 7,
};

/// The player at the adverts' service.
class User {
public:
    /// The mails that he has never opened. The service keeps none: only a development host has one, to show how it
    /// looks.
    int getNeverReadMailNum() const { return JavaBridge::OnDevelopmentHost() ? 1 : 0; }
};

/// The adverts. Reward videos have positions below 0 (`VideoWatchPos`), full-screen adverts 0 to 9.
class HuxSDK {
public:
    using Callback = std::function<void(bool success, PushType type, AdPlayResultCode code, int number)>;

    static constexpr User user{};

    /// Asks for an advert; the callback comes once, when it is over, or never.
    static void ShowAdAndVideo(int position, Callback callback);
    static bool hasAdType(PushType type);
    /// Where a reward video could be shown now.
    static std::vector<int> getVideoDisplayPosInfo();
};

/// A player as the phone's own game service knows him.
struct PlayGameUserInfo {
    std::string displayName, playerId, name;

    /// Nothing when the answer is none.
    static std::optional<PlayGameUserInfo> Parse(const std::string& text);
};

enum class GRewardType : int {
    添加物品 = 0,
    升级物品 = 1,
    解锁到指定关卡 = 2,
    解锁后面关卡 = 3, ///< so many more
    开启全关卡 = 4,
    消耗物品 = 5,
    类型未知 = 6,
};

/// One thing that the server gives or takes.
struct GRewardItem {
    int itemId = 0, count = 0;
    int typeId = 0; ///< as the server writes the type
    GRewardType type = GRewardType::添加物品;
};

/// Waits for the one answer to one advert.
class PaxAdResultCallback : public Component, public JavaListener {
public:
    HuxSDK::Callback OnResultEvt;

    void OnSuccess(const std::string& text) { Answer("OnSuccess", text, true, AdPlayResultCode::成功); }
    void OnVIPSkip(const std::string& text) { Answer("OnVIPSkip", text, true, AdPlayResultCode::VIP跳过); }
    void OnFail(const std::string& text) { Answer("OnFail", text, false, AdPlayResultCode::未知); }
    void OnNoData(const std::string& text) { Answer("OnNoData", text, false, AdPlayResultCode::无数据); }
    void OnPlaying(const std::string& text) { Answer("OnPlaying", text, false, AdPlayResultCode::其他广告播放中); }
    void OnLimit(const std::string& text) { Answer("OnLimit", text, false, AdPlayResultCode::上限); }
    void OnCD(const std::string& text) { Answer("OnCD", text, false, AdPlayResultCode::CD); }
    void OnHuxWallReward(const std::string& text) { Answer("OnHuxWallReward", text, true, AdPlayResultCode::成功); }

    OPERATIONS(PaxAdResultCallback, OnSuccess, OnVIPSkip, OnFail, OnNoData, OnPlaying, OnLimit, OnCD, OnHuxWallReward)

private:
    /// The text is the advert's kind, some with a number behind: "1_12.8".
    void Answer(const char* name, const std::string& text, bool success, AdPlayResultCode code);
};
