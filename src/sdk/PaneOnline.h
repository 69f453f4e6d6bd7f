#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Text.h"
#include "progress/Stored.h"

/// A notice on the title: pays 200 gold once a day to who is online, or only tells of something already paid.
class PaneOnline : public Component {
public:
    static constexpr int DailyGold = 200;

    Need<SceneObject> getRewards, back; ///< the two buttons
    Need<Text> txt_des;
    Need<SceneObject> diamonds; ///< a picture of what was paid
    bool isVipReward = false;   ///< what it tells of is paid: both buttons only close it

    void Show(const std::string& text, bool isPaid);
    bool isCanGetRewards() const { return isPastDay(lastGetRewardTime); } ///< once a day
    void GetRewards();
    void Back() { object().hide(); }

    FIELDS(PaneOnline, getRewards, back, txt_des, diamonds)
    OPERATIONS(PaneOnline, GetRewards, Back)

private:
    Stored<LocalTime> lastGetRewardTime{"lastGetRewardTime", EarliestDate};
};
