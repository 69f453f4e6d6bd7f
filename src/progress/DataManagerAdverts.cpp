// Adverts and reward videos, and what of them is counted by day.
#include "progress/DataManager.h"

#include "engine/World.h"
#include "sdk/HuxSDK.h"

void DataManager::CheckTime() {
    if (!isAnotherDay(lastDayShowAd)) return;
    lastDayShowAd = world().clock.now();
    for (Stored<int>* count :
         {&curLoginVideoShowCnt, &curHaoLiEveryDayShowCnt, &curCoinVideoShowCnt, &curDiamondVideoShowCnt,
          &curJieJinVideoShowCnt, &curKejiShiVideoShowCnt, &curXinZhiChenVideoShowCnt, &curReviveVideoCnt,
          &curDoubleVideoShowCnt, &isHaveBuy, &isHaveSuiji})
        *count = 0;
}

void DataManager::OpenScreenAdvertisement(int pos) {
    HuxSDK::ShowAdAndVideo(pos, [](bool, PushType, AdPlayResultCode, int) {});
}

void DataManager::OnVideoGiftPackgeClick(VideoWatchPos pos, std::function<void(VideoWatchPos)> success,
                                         std::function<void()> failure) {
    HuxSDK::ShowAdAndVideo(static_cast<int>(pos), [=](bool watched, PushType, AdPlayResultCode, int) {
        if (watched)
            success(pos);
        else if (failure)
            failure();
    });
}

void DataManager::WatchVideoGetAward(VideoWatchPos) {}
