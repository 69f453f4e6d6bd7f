#include "screens/title_chapters/GoalResult.h"

#include "progress/DataManager.h"
#include "stage/LevelManger.h"

#include <cmath>

#include <fmt/core.h>

static std::string CountKill(const LevelGoal& goal) {
    std::string text;
    for (const EnemyGoal& one : goal.enemyGoal) {
        const std::string name = LevelManger::EnemyName(one.enmeyType);
        text += one.enemyMount == 1 ? name + " " : fmt::format("{}{}只 ", name, one.enemyMount);
    }
    return text;
}

std::optional<GoalResult> GoalResult::Of(const LevelGoal& goal) {
    const LevelManger& stage = *LevelManger::Instance;
    const auto judged = [&](bool isMet, std::string description) {
        return GoalResult{isMet, std::move(description), isMet ? "成功" : "失败"};
    };
    switch (goal.chapterGoalType) {
    case ChapterGoalType::TimeLimit:
        return GoalResult{stage.curLevelUsedTm <= goal.limitTm, GoalText(goal),
                          fmt::format("{}秒", std::ceil(stage.curLevelUsedTm))};
    case ChapterGoalType::EnemyMutiple: return judged(stage.CheckEnemyTypeKill(goal), "击杀怪物" + CountKill(goal));
    case ChapterGoalType::BossMutiple: return judged(stage.CheckEnemyTypeKill(goal), "击杀领主" + CountKill(goal));
    case ChapterGoalType::Revive:
        return GoalResult{stage.curReviveNum < goal.reviveCount, GoalText(goal),
                          fmt::format("{}次", stage.curReviveNum)};
    case ChapterGoalType::HpHave: {
        const float share = stage.LifeShare();
        return GoalResult{share >= goal.hpSurplus, fmt::format("血量不低于{}%", static_cast<int>(goal.hpSurplus * 100)),
                          fmt::format("{}%", static_cast<int>(share * 100))};
    }
    case ChapterGoalType::EnemyWaveMutiple:
        return GoalResult{stage.curKillEnemyWaveNum >= goal.waveMutiple, GoalText(goal),
                          fmt::format("{}波", stage.curKillEnemyWaveNum)};
    case ChapterGoalType::Combo:
        return GoalResult{stage.curPlayerMaxComboNum >= goal.comboCount, GoalText(goal),
                          fmt::format("连击{}", stage.curPlayerMaxComboNum)};
    case ChapterGoalType::NoDead: return judged(stage.curReviveNum <= 0, GoalText(goal));
    case ChapterGoalType::Rechive: return judged(true, GoalText(goal));
    case ChapterGoalType::EnemyKillCnt: return judged(stage.curLevelEnemyKillCnt >= goal.enemyKillCnt, GoalText(goal));
    default: return {};
    }
}

const std::vector<LevelGoal>& GoalResult::StarGoals() {
    return LevelManger::Instance->levelStarsInfors.at(DataManager::Instance->selectChapterI).levelGoals;
}
