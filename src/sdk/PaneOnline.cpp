/*
 * Shows a notice whose main button pays the daily gold, unless `Show` marked it as telling of
 * something already paid.
 */
#include "sdk/PaneOnline.h"

#include "engine/World.h"
#include "foundation/PanelShowTips.h"
#include "progress/Payment.h"
#include "progress/PlayerRecord.h"
#include "progress/SharedPieces.h"
#include "sdk/LPayment.h"

static const Registered<PaneOnline> registeredPaneOnline;

void PaneOnline::Show(const std::string& text, bool isPaid) {
    txt_des->text = text;
    isVipReward = isPaid;
    diamonds->setActive(isPaid);
    object().show();
}

void PaneOnline::GetRewards() {
    Back();
    // A paid notice ends here, without the network call and the save below.
    if (isVipReward) return;
    if (isCanGetRewards()) {
        // Noting the time is what makes a second press on the same day fail the test above.
        lastGetRewardTime = world().clock.now();
        Payment::AddItem(JinBi, DailyGold);
    } else {
        SharedPieces::Instance->panelShowTips->ShowWordTips("今日已领取");
    }
    LPayment::Instance()->paySDK->SetMobileNet(true);
    PlayerRecord::Instance->SetSaveData();
}
