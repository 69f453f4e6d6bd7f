#pragma once
#include <string>

enum class LOpenLevelType : int {
    解锁到指定关卡 = 0, ///< up to a level
    解锁后面关卡 = 1,   ///< so many more
    开启全关卡 = 2,     ///< all
};

/// What the maker's SDK asks of the game. As it stands here nobody answers: so it is until the game registers its own.
class VeloSDKInf {
public:
    virtual ~VeloSDKInf() = default;

    virtual void ShowAlertTip(const std::string&) {}
    virtual std::string getPackageData() { return {}; } ///< everything held, as text
    /// Applies so many of an item, or so many levels, to the game's own progress. The flag says that the item store has
    /// them already.
    virtual bool ChangeItemCount(int, int, bool) { return false; }
    virtual void UpgradeItem(int, int, bool) {}
    virtual int GetGameLevel(bool) { return -1; } ///< the highest passed stage (true), or the one being played
    virtual void OpenLevel(int, LOpenLevelType) {}
    virtual void OnGotServerItemReward(const std::string&) {}
};
