// Adverts and reward videos, and what of them is counted by day.
#include "progress/DataManager.h"

#include "engine/World.h"

void DataManager::CheckTime() {
    if (!isAnotherDay(lastDayShowAd)) return;
    lastDayShowAd = world().clock.now();
    for (Stored<int>* count :
         {&curLoginVideoShowCnt, &curHaoLiEveryDayShowCnt, &curCoinVideoShowCnt, &curDiamondVideoShowCnt,
          &curJieJinVideoShowCnt, &curKejiShiVideoShowCnt, &curXinZhiChenVideoShowCnt, &curReviveVideoCnt,
          &curDoubleVideoShowCnt, &isHaveBuy, &isHaveSuiji})
        *count = 0;
}
