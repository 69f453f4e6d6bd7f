/*
 * Passes button presses and stage results on to the log sender, adding what the callers don't
 * supply: the previous panel's name, the revive count and the time played.
 */
#include "sdk/Logment.h"

#include "engine/World.h"
#include "foundation/UIManager.h"
#include "progress/PlayerRecord.h"
#include "sdk/LCorvalin.h"
#include "sdk/LLogSender.h"

namespace {
// Null without an `LCorvalin` or while it has no sender; the callers test for that and drop the
// record.
LLogSender* Sender() { return LCorvalin::Instance() ? LCorvalin::Instance()->logSender.get() : nullptr; }
} // namespace

Logment& Logment::Instance() { return world().only<Logment>(); }

void Logment::SetPageLog(bool isPage, const std::string& oriPage, const std::string& goalPage,
                         const std::string& beforePanel) const {
    if (LLogSender* sender = Sender()) sender->SendPageLog(isPage, oriPage, goalPage, beforePanel);
}

void Logment::LogButton(const std::string& page, const std::string& button) {
    Instance().SetPageLog(false, page, button, UIManager::mInstance().beforePanelName);
}

void Logment::SetDeathLog(bool beWin, int getCoins, float distance) const {
    // Read before the sender is tested, so the player's record must exist even when nothing is
    // sent.
    const PlayerRecord& data = *PlayerRecord::Instance;
    // The score goes out as 0, and a time of 95.8 is cut to 95.
    if (LLogSender* sender = Sender())
        sender->sendPlayLog(beWin, data.curReviveNum, distance, 0, static_cast<int>(data.passGameUseTime), getCoins);
}
