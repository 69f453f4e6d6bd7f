#pragma once
#include <string>

enum class LOpenLevelType : int {
    解锁到指定关卡 = 0, ///< up to a level
    解锁后面关卡 = 1,   ///< so many more
    开启全关卡 = 2,     ///< all
};

/// What the maker's SDK asks of the game.
class VeloSDKInf {
public:
    virtual ~VeloSDKInf() = default;

    virtual void ShowAlertTip(const std::string& tip) = 0;
    virtual std::string getPackageData() = 0; ///< everything held, as text
    /// Applies a grant or an upgrade to the game's own progress; the flag says that the item store has it already.
    virtual bool ChangeItemCount(int itemId, int count, bool isBasicDataAlreadyChanged) = 0;
    virtual void UpgradeItem(int itemId, int changeLevel, bool isBasicDataAlreadyChanged) = 0;
    virtual int GetGameLevel(bool isMaxLevel) = 0; ///< the highest passed stage, or the one being played
    virtual void OpenLevel(int levelCount, LOpenLevelType type) = 0;
    virtual void OnGotServerItemReward(const std::string& serverData) = 0;
};
