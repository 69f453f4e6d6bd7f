#include "Started.h"
#include "Steering.h"
#include "progress/Progress.h"

#include "combat/AttackParam.h"
#include "combat/Player.h"
#include "enemies/Enemy.h"
#include "foundation/TimeScale.h"
#include "hud/GamePanel.h"
#include "stage/GameManager.h"
#include "stage/LevelManger.h"
#include "stage/SpaceShip.h"

using Page = EnumUIType;

namespace {

enum Place { ShipToGuard, PlanetsLast, Duel, GoldMinute };
constexpr std::array Stages{13, 14, DataManager::IndexBossLevelData + 3, DataManager::IndexGoldLevelData};

enum class Event { Victory, Death, TimeOver, ShipLost, Leaving, Pause, OtherWindow, Change, Revival, LastKill, Crash };

/// A stage's end, and what happens again and again in the seconds after it.
struct Row {
    Place place;
    Event end, then;
};

std::vector<Row> table() {
    using enum Event;
    std::vector<Row> rows;
    for (const Place place : {ShipToGuard, PlanetsLast, Duel, GoldMinute})
        for (const Event end : {Victory, Death, TimeOver, ShipLost, Leaving})
            for (const Event then : {Leaving, Death, Pause, OtherWindow, Change, Revival, LastKill, Crash}) {
                if (end == ShipLost && place != ShipToGuard) continue;
                if (end == Victory && place == GoldMinute) continue; // it is won when its time is over
                rows.push_back({place, end, then});
            }
    return rows;
}

class StageEnds : public OnDisk, public testing::WithParamInterface<Row> {
protected:
    static LevelManger& stage() { return *LevelManger::Instance; }
    static void kill(RoleBase& one) { one.ReceiveAttack({.damage = 1e7F}, {}); }
    static void killAll() {
        for (const Ref<Enemy>& one : std::vector(stage().LevelEnemys))
            if (one) kill(*one);
    }

    /// Plays with a partner until enemies come. They are the only wave.
    void enter(Place place) {
        frameTime = 1.0 / 30;
        DataManager& data = *DataManager::Instance;
        data.savePassChapterI = place <= PlanetsLast ? Stages[place] - 1 : 30;
        data.isNoDead = false; // he can die
        data._savePlayers[1].isHave = true;
        data.curPlayerArray = {0, 1};
        hold(ZuanShi, 1000);
        for (auto* stages : {&stage().levelInfors, &stage().levelBossInfors})
            for (LevelInfor& one : *stages)
                one.levelGoals = {{.chapterGoalType = ChapterGoalType::Guard, .waveMutiple = 1},
                                  {.chapterGoalType = ChapterGoalType::TimeLimit, .limitTm = 300}};
        data.SetSaveData();
        stage().PlayStage(Stages[place]);

        Steering player;
        before = [&] { player.play(); };
        const auto isMet = [] {
            return Player::Instance && Player::Instance->stateType == PlayerStateType::Move &&
                   std::ranges::any_of(stage().LevelEnemys, [](const Ref<Enemy>& one) { return one->isBorned; });
        };
        ASSERT_TRUE(until(60, isMet)) << openPages();
        before = {};
        player.letGo();
    }

    void happen(Event event) {
        switch (event) {
        case Event::Victory: stage().curKillEnemyWaveNum = 1; [[fallthrough]];
        case Event::LastKill: return killAll();
        case Event::Death: return Player::Instance ? kill(*Player::Instance) : void();
        case Event::TimeOver: stage().curLevelUsedTm = 1000; return;
        case Event::ShipLost: return kill(*stage().spaceShip);
        case Event::Leaving:
            press(Key::Back);
            tapIfThere(Page::GamePanel, "btnPauseExit");
            return tapIfThere(Page::GamePanel, "btnExitSure");
        case Event::Pause:
            press(Key::Back);
            run(0.5);
            return press(Key::Back);
        case Event::OtherWindow:
            world.setPaused(true);
            frames(1);
            return world.setPaused(false);
        case Event::Change: return press(Key::Q);
        case Event::Revival: return panels().panelGame ? panels().panelGame->OnClickRevive() : void();
        case Event::Crash: startKilled(); return finishLoading();
        }
    }

    void tapIfThere(Page page, const std::string& button) {
        const Ref<SceneObject> top = panels().GetUIObject(page);
        SceneObject* const found = top ? detail::findBelow(*top, button) : nullptr;
        if (found && found->isActive()) tap(*found);
    }
    /// By the main button of each page on the way; that of a defeat would make him stronger first.
    void goOnTo(Page page) {
        for (int i = 0; i < 20 && !panels().IsOpen(page); ++i) {
            panels().IsOpen(Page::PanelFailure_New) ? tapIfThere(Page::PanelFailure_New, "Leave") : press(Key::Enter);
            run(1);
        }
        EXPECT_TRUE(panels().IsOpen(page)) << openPages();
    }

    /// All that a victory can bring.
    static std::map<int, int> owned() {
        std::map<int, int> all;
        for (const int item : {JinBi, ZuanShi, XingZhiChen, LanTaiShuiJing, Kejishi, Jiejing, KeJiJiYin})
            all[item] = held(item);
        return all;
    }
};

} // namespace

/// There is one result, what it brought is there once, and the game goes on.
TEST_P(StageEnds, Once) {
    const auto [place, end, then] = GetParam();
    ASSERT_NO_FATAL_FAILURE(enter(place));
    int results = 0;
    std::ptrdiff_t shown = 0;
    before = [&] {
        const auto open =
            std::ranges::count_if(std::array{Page::PanelSuccess_New, Page::PanelBossResult_New, Page::PanelFailure_New},
                                  [&](Page page) { return panels().IsOpen(page); });
        results += open > std::exchange(shown, open);
    };
    std::map<int, int> expected = owned();
    const int passed = DataManager::Instance->savePassChapterI;
    const auto isOver = [&, end = end] {
        if (!stage().isGameOver) happen(end);
        return stage().isGameOver;
    };
    ASSERT_TRUE(until(40, isOver)) << openPages();
    const bool isWon = end == Event::Victory || (place == GoldMinute && end == Event::TimeOver);
    EXPECT_EQ(GameManager::Instance->gamestate, isWon ? GameState::Win : GameState::Failed);
    for (const auto& one : stage().winnings)
        if (one && expected.contains(one->itemEnum)) expected[one->itemEnum] += one->cnt;

    frames(1);
    for (int i = 0; i < 10; ++i) {
        happen(then);
        run(0.9);
    }
    goOnTo(Page::PanelSelectLantaixia);
    EXPECT_LE(results, 1);
    EXPECT_TRUE(results || end == Event::Leaving || then == Event::Crash);
    EXPECT_FALSE(TimeScale::GetCurIsPause());
    EXPECT_EQ(world.clock.scale(), 1);
    std::map<int, int> now = owned();
    EXPECT_NEAR(now[JinBi], expected[JinBi], 200) << "but for the coins that lay about";
    now[JinBi] = expected[JinBi];
    EXPECT_EQ(now, expected);
    EXPECT_EQ(DataManager::Instance->savePassChapterI, passed + (isWon && place <= PlanetsLast));
    goOnTo(Page::PanelSelectChapter_New);
}

INSTANTIATE_TEST_SUITE_P(, StageEnds, testing::ValuesIn(table()), [](const auto& info) {
    return fmt::format("{}_{}_{}", nameOf(info.param.place), nameOf(info.param.end), nameOf(info.param.then));
});
