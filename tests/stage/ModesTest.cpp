#include "Started.h"
#include "Steering.h"

#include "enemies/Enemy.h"
#include "progress/DataManager.h"
#include "stage/GameManager.h"
#include "stage/LevelManger.h"

#include <algorithm>

namespace {

class ModesTest : public Menus {
protected:
    ModesTest() { DataManager::Instance->savePassChapterI = 39; }

    /// Lets the steering player go on until something holds, so many seconds at most.
    void playUntil(int seconds, const std::function<bool()>& holds) {
        Steering player;
        for (int i = 0; i < 50 * seconds && !holds(); ++i) {
            player.play();
            frames(1);
        }
        player.letGo();
    }
};

} // namespace

TEST_F(ModesTest, EveryBossWaitsInADuel) {
    for (int i = 0; i < std::ssize(LevelManger::Instance->levelBossInfors); ++i) {
        LevelManger::Instance->PlayStage(DataManager::IndexBossLevelData + i);
        const EnemyType wanted = LevelManger::Instance->levelBossInfors[i].levelGoals.at(0).enemyGoal.at(0).enmeyType;
        const auto isThere = [&] {
            return std::ranges::any_of(LevelManger::Instance->LevelEnemys,
                                       [&](const Ref<Enemy>& one) { return one->enemyType == wanted; });
        };
        playUntil(30, isThere);
        EXPECT_TRUE(isThere()) << "duel " << i;
    }
}

TEST_F(ModesTest, AMinuteOfGoldEndsInVictory) {
    DataManager::Instance->_savePlayers[0].level = 8;
    LevelManger::Instance->PlayStage(DataManager::IndexGoldLevelData);
    playUntil(90, [] { return GameManager::Instance->gamestate == GameState::Win; });
    EXPECT_EQ(GameManager::Instance->gamestate, GameState::Win);
    EXPECT_GT(LevelManger::Instance->curLevelEnemyKillCnt, 5);
    EXPECT_TRUE(panels().IsOpen(EnumUIType::PanelSuccess_New));
}
