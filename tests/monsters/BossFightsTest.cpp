#include "Game.h"
#include "Steering.h"
#include "combat/Player.h"
#include "enemies/Boss.h"
#include "foundation/UIManager.h"
#include "hud/GamePanel.h"
#include "progress/DataManager.h"
#include "stage/LevelManger.h"

namespace {

/// Each boss comes to a new hero in the developers' scene of its own.
class BossFightsTest : public Game, public testing::WithParamInterface<const char*> {
protected:
    BossFightsTest() {
        frameTime = 1.0 / 30;
        enter();
    }

    void enter() {
        world.scenes.load(std::string("Practice/") + GetParam());
        until(4, [] { return static_cast<bool>(Player::Instance); });
        DataManager::Instance->savePassChapterI = 2; // no lessons, and heroes can die
        DataManager::Instance->isNoDead = false;
    }

    static bool isBossThere() { return LevelManger::Instance && LevelManger::Instance->curAttackBossEnemyNum > 0; }
    static bool isHeroDead() { return Player::Instance && Player::Instance->curHp <= 0; }
};

std::string kind(const testing::TestParamInfo<const char*>& info) { return info.param; }

} // namespace

TEST_P(BossFightsTest, AHeroOfFittingStrengthBeatsItInTime) {
    double time = 0;
    for (int tries = 1; tries <= 5; ++tries) { // luck has its part in it
        if (tries > 1) {
            restart();
            world.random = Random(tries);
            enter();
        }
        ASSERT_TRUE(until(20, isBossThere));
        Steering player;
        before = [&] { player.play(); };
        time = waitFor([] { return !isBossThere() || isHeroDead(); }, 200);
        before = {};
        if (!isHeroDead()) break;
    }
    EXPECT_FALSE(isHeroDead()) << "after " << time << " s";
    EXPECT_GT(time, 30); // the second form is half a fight
    EXPECT_LT(time, 180);
}

TEST_P(BossFightsTest, ItKillsAHeroWhoStandsStill) { EXPECT_TRUE(until(200, isHeroDead)); }

INSTANTIATE_TEST_SUITE_P(Each, BossFightsTest,
                         testing::Values("NuoKanWei", "PoWoQiBoss", "JiWoJiBoss", "MoJiaEn", "LandCloseEnemyBoss",
                                         "IceDragon", "SaKunLong", "WoFuKan", "SpeicalMoJiaEn_New"),
                         kind);
