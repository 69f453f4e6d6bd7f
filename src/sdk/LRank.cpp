/*
 * Holds a daily best score and distance among the stored player values. `Initialize` has to run
 * before the two getters, or they may return values of an earlier day.
 */
#include "sdk/LRank.h"

#include "engine/World.h"
#include "progress/LPlayerUtils.h"
#include "sdk/LLog.h"

#include <fmt/core.h>

void LRankUser::LogShow() const {
    LLog::d(fmt::format("nickName:{} userId:{} rank:{} score:{}", nickName, userId, rank, score));
}

void LRank::Initialize() {
    const auto today = std::chrono::floor<std::chrono::days>(world().clock.now());
    // Days run from 1 to 31, so the default of 0 below never matches and a first run stores its
    // zeros.
    const int day = static_cast<int>(static_cast<unsigned>(std::chrono::year_month_day{today}.day()));
    if (LPlayerUtils::GetInt("highestScoreDay", 0) == day) return;
    LPlayerUtils::Save("highestScoreDay", day);
    LPlayerUtils::Save("highestScore", 0);
    LPlayerUtils::Save("highestDistance", 0);
}

int LRank::highestScore() { return LPlayerUtils::GetInt("highestScore", 0); }
int LRank::highestDistance() { return LPlayerUtils::GetInt("highestDistance", 0); }
