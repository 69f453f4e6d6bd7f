#include "hud/GoalSign.h"

#include "stage/LevelManger.h"

static const Registered<GoalSign> registeredGoalSign;

void GoalSign::UpdateDisplay() {
    const LevelManger& stages = *LevelManger::Instance;
    const LevelInfor* const stage = stages.ChosenStage();
    const std::vector<LevelGoal> goals = isForStar ? stages.StarGoals()
                                         : stage   ? stage->levelGoals
                                                   : std::vector<LevelGoal>();
    const bool isThere = number < std::ssize(goals);
    image->setEnabled(isThere);
    if (isThere) image->sprite = signs.at(static_cast<int>(goals[number].chapterGoalType));
}
