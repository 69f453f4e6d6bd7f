#include "stage/FightLessons.h"

#include "progress/PlayerRecord.h"

/// `savePassChapterI` then.
static constexpr int OpeningPass = 0, SparedPass = 1;

static int passed() { return PlayerRecord::Instance->savePassChapterI; }

bool FightLessons::IsAfterOpening() { return passed() == OpeningPass; }
bool FightLessons::AreControlsTaught() { return passed() <= OpeningPass; }
bool FightLessons::IsHeroSpared() { return passed() <= SparedPass; }
bool FightLessons::IsNewStage(int stage) {
    return PlayerRecord::Instance->selectChapterI == stage && passed() == stage - 1;
}
