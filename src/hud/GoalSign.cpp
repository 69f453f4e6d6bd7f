#include "hud/GoalSign.h"

#include "progress/PlayerRecord.h"
#include "stage/LevelManger.h"

static const Registered<GoalSign> registeredGoalSign;

void GoalSign::onEnable() {
    const LevelManger& stages = *LevelManger::Instance;
    const int chosen = PlayerRecord::Instance->selectChapterI;
    const bool hasStars = chosen >= 0 && chosen < std::ssize(stages.levelStarsInfors);
    const LevelInfor* const stage = !isForStar ? stages.ChosenStage()
                                    : hasStars ? &stages.levelStarsInfors[chosen]
                                               : nullptr;
    const bool isThere = stage && number < std::ssize(stage->levelGoals);
    image->setEnabled(isThere);
    if (isThere) image->sprite = signs.at(static_cast<int>(stage->levelGoals[number].chapterGoalType));
}
