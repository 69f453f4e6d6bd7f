#include "sdk/PaneOnline.h"

#include "engine/World.h"
#include "foundation/EventTriggerListener.h"
#include "foundation/PanelShowTips.h"
#include "progress/DataManager.h"
#include "progress/LPlayerUtils.h"
#include "progress/Payment.h"
#include "shop/LPayment.h"

static const Registered<PaneOnline> registered;

namespace {
constexpr const char* LastClaim = "lastGetRewardTime";
} // namespace

void PaneOnline::onCreate() {
    BindClick(getRewards, *this, &PaneOnline::GetRewards);
    BindClick(back, *this, &PaneOnline::Back);
}

bool PaneOnline::isCanGetRewards() const {
    using namespace std::chrono;
    const auto last = parseLocalTime(LPlayerUtils::GetString(LastClaim, ""));
    return !last || floor<days>(*last) != floor<days>(world().clock.now());
}

void PaneOnline::GetRewards() {
    Back();
    if (isVipReward) return;
    if (isCanGetRewards()) {
        LPlayerUtils::Save(LastClaim, toText(world().clock.now()));
        Payment::AddItem(JinBi, DailyGold);
    } else {
        DataManager::Instance->panelShowTips->ShowWordTips("今日已领取");
    }
    LPayment::Instance()->paySDK->SetMobileNet(true);
    DataManager::Instance->SetSaveData();
}
