#include "progress/Progress.h"

#include "engine/content/Preferences.h"

namespace {

class StaminaTest : public Game {
protected:
    StaminaTest() {
        world.clock.setCalendar([this] { return now; });
        start();
    }

    void start() { SceneObject::create("EnargyManager").add<EnargyManager>(); }
    void set(int points) { EnargyManager::self->updateEnargy(points - EnargyManager::self->CurEnargy()); }
    /// The game is closed for a while and started again.
    void stayAway(int seconds) {
        EnargyManager::self->object().destroy();
        frames(1);
        now += std::chrono::seconds(seconds);
        start();
        frames(1);
    }

    LocalTime now = parseLocalTime("2026-12-31 22:00:00").value();
};

} // namespace

TEST_F(StaminaTest, PointsComeBackWhileTheGameIsClosed) {
    EXPECT_EQ(EnargyManager::self->CurEnargy(), 50);

    struct Away {
        int before, seconds, after;
        const char* countdown;
    };
    for (const Away& away : {Away{10, 750, 12, "02:30"}, Away{15, 86400, 50, "00:00"}, Away{0, 299, 0, "00:01"},
                             Away{49, 300, 50, "00:00"}, Away{60, 86400, 60, "00:00"},
                             Away{10, -86400, 10, "05:00"}}) { // the clock had been wrong
        set(50);
        set(away.before);
        stayAway(away.seconds);
        EXPECT_EQ(EnargyManager::self->CurEnargy(), away.after) << away.before << " after " << away.seconds << " s";
        EXPECT_EQ(EnargyManager::self->getSubTime(), away.countdown)
            << away.before << " after " << away.seconds << " s";
    }
    now += std::chrono::seconds(300);
    frames(1);
    EXPECT_EQ(EnargyManager::self->CurEnargy(), 11);
}

TEST_F(StaminaTest, ACapOfTwentyIsOnlyWhereANewPlayerBegins) {
    world.preferences->removeAll();
    SceneObject& holder = SceneObject::create("EnargyManager");
    holder.hide();
    holder.add<EnargyManager>().MAX_NUM = 20;
    holder.show();
    EXPECT_EQ(EnargyManager::self->CurEnargy(), 20);
    frames(1);
    EXPECT_EQ(EnargyManager::self->MAX_NUM, 50);
    now += std::chrono::hours(1);
    frames(1);
    EXPECT_EQ(EnargyManager::self->CurEnargy(), 32);
}

TEST_F(StaminaTest, TheClockBeginsWithTheFirstPointSpentAndCountsOn) {
    EnargyManager& stamina = *EnargyManager::self;
    now += std::chrono::hours(5);
    EXPECT_TRUE(stamina.updateEnargy(-1));
    now += std::chrono::seconds(200);
    frames(1);
    EXPECT_TRUE(stamina.updateEnargy(-1));
    EXPECT_EQ(stamina.CurEnargy(), 48);
    EXPECT_EQ(stamina.getSubTime(), "01:40") << "a period that runs goes on";
}

TEST_F(StaminaTest, RewardsGoOverTheCapAndNothingIsSpentFromNothing) {
    EnargyManager& stamina = *EnargyManager::self;
    set(45);
    stamina.AddEnargy(30);
    EXPECT_EQ(stamina.CurEnargy(), 75);
    EXPECT_EQ(stamina.getSubTime(), "00:00");
    stamina.AddEnargy(2147483647);
    EXPECT_EQ(stamina.CurEnargy(), 999);
    set(0);
    EXPECT_FALSE(stamina.updateEnargy(-1));
    EXPECT_EQ(stamina.CurEnargy(), 0);
}
