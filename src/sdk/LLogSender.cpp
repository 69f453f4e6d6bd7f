/*
 * Turns game events into records for the Java log class. A record runs through `InitLog`, one
 * `CallMethod` for each value and `SendLog`, and since there is one shared record under way, two
 * must not be interleaved. `Initialize` comes first: it opens the class and subscribes to item
 * changes, from which the spending records arise.
 */
#include "sdk/LLogSender.h"

#include "foundation/Texts.h"
#include "progress/ItemIdEnum.h"
#include "progress/LGameEventDispatcher.h"
#include "progress/LItemManager.h"
#include "sdk/LCorvalin.h"
#include "sdk/LLog.h"
#include "sdk/ServerAnswer.h"

#include <fmt/core.h>

void LLogSender::Initialize() {
    // The answer may arrive later, so the callback tests its reference to the sender before using
    // it.
    LCorvalin::Instance()->initLogFlag([self = Ref(this)](const std::string& text) {
        if (self) self->onGotInitLog(text);
    });
    LGameEventDispatcher::addListener<&LLogSender::OnItemCountChanged>(*this);
    mLogJavaCls = JavaBridge::Open("com.corvalin.gamecenter.sdk.offline.api.LogAPI");
    if (mLogJavaCls) LLog::d("mLogJavaCls:" + mLogJavaCls.name());
}

void LLogSender::onGotInitLog(const std::string& text) {
    const Json answer = readAnswer(text);
    const auto flags = answer.find("data");
    // A failed, missing or empty answer leaves the earlier flags as they were.
    if (!isSuccess(answer) || flags == answer.end() || !flags->is_array() || flags->empty()) return;
    logsFlag.clear();
    // An unreadable entry becomes 0 rather than being skipped, which keeps the later flags at the
    // positions of their kinds.
    for (const Json& flag : *flags) logsFlag.push_back(readInt(asText(flag)).value_or(0));
}

bool LLogSender::IsLogOn(LLogType type) const {
    // Kinds count from 1 and positions from 0, so kind 8 reads `logsFlag[7]`. A kind of 0 would
    // wrap round to a huge unsigned index and fail the size test. Until flags have arrived every
    // kind counts as off.
    const auto index = static_cast<std::size_t>(type) - 1;
    return index < logsFlag.size() && logsFlag[index] == 1;
}

void LLogSender::InitLog(LLogType type) {
    // Starts afresh, or values of the previous record would show up in the line that `SendLog`
    // writes.
    logData = Json::object();
    mLogJavaCls.call("initLogT", static_cast<int>(type));
}

void LLogSender::SendLog(LLogType type) {
    mLogJavaCls.call("sendLogT", static_cast<int>(type), "OnSendLogResult");
    // `logData` is a copy for this line alone; the service has got its values through the setters.
    LLog::d(logData.is_null() ? "日志信息为空?" : "sendLog : " + logData.dump());
}

void LLogSender::SendPageLog(bool isPage, const std::string& from, const std::string& to, const std::string& mark) {
    LLog::d("发送界面跳转日志 ： " + from + "__" + to + "__" + mark);
    InitLog(LLogType::页面跳转日志);
    // Button presses from `Logment::LogButton` come with `isPage` false and so are sent as 2.
    CallMethod("setPageType", isPage ? 1 : 2);
    CallMethod("setPageFrom", from);
    CallMethod("setPageTo", to);
    CallMethod("setPageRemark", mark);
    SendLog(LLogType::页面跳转日志);
}

void LLogSender::sendPlayLog(bool isWin, int revieveCount, float distance, float score, int gameTimeSeconds,
                             int coinCollection) {
    LCorvalin& sdk = *LCorvalin::Instance();
    if (!sdk.IsHaveInternet()) return;
    InitLog(LLogType::死亡日志);
    // The casts drop the fraction: a score of 12.9 is sent as 12.
    CallMethod("setDeathScore", static_cast<int>(score));
    CallMethod("setDeathDistance", static_cast<int>(distance));
    CallMethod("setDeathRoadName", sdk.mInf->GetGameLevel(false));
    CallMethod("setDeathRevieveCount", revieveCount);
    CallMethod("setDeathCoinCollection", coinCollection);
    CallMethod("setDeathGameTime", gameTimeSeconds);
    CallMethod("setDeathResult", isWin ? 1 : 0);
    SendLog(LLogType::死亡日志);
}

void LLogSender::OnItemCountChanged(const LItemCountChangeEvent& event) {
    // `nums` is the change, negative for a spend: -30 of `JinBi` is recorded as a cost of 30.
    // Gains and other items are passed over.
    const bool isMoney = event.itemId == ZuanShi || event.itemId == JinBi;
    if (isMoney && event.nums < 0) sendConsumeLog(-event.nums, event.itemId, event.mLogData);
}

void LLogSender::sendConsumeLog(int costCoinOrDiamondCount, int costItemId, std::optional<LogData> data) {
    LCorvalin& sdk = *LCorvalin::Instance();
    if (!sdk.IsHaveInternet()) return;
    // Poor data is reported, but the record is sent all the same.
    if (LogData::IsNullOrEmpty(data)) {
        const Ref<LItem> item = LItemManager::Instance().GetItem(costItemId);
        LLog::e(fmt::format("调用消费 {}个{} 的日志数据不规范，请检查输出LOG", costCoinOrDiamondCount,
                            item ? item->name : ""));
    }
    // The setters below read through `data`, so it must hold something; with these values the
    // first one sends "-1_-1".
    if (!data) data = LogData::Get(-1, -1, -1, -1);
    InitLog(LLogType::消费日志);
    CallMethod("setConsumeHeroId", fmt::format("{}_{}", data->type, data->forItemId));
    CallMethod("setConsumeCardNum", costItemId);
    CallMethod("setConsumeItemId", data->forItemId);
    CallMethod("setConsumeDistance", sdk.mInf->GetGameLevel(false));
    CallMethod("setConsumeDiamondNum", costCoinOrDiamondCount);
    CallMethod("setConsumePath", data->pageName);
    CallMethod("setConsumeMaxLevel", sdk.mInf->GetGameLevel(true));
    SendLog(LLogType::消费日志);
}
