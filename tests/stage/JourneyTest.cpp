#include "Started.h"
#include "Traveller.h"

#include "progress/DataManager.h"

/// A new player taps through consent, lessons and pages, fights, grows, and comes to the second planet.
TEST_F(Started, ANewPlayerFindsHisWayThroughTheFirstPlanet) {
    Traveller player;
    double time = 0;
    int& passed = DataManager::Instance->savePassChapterI;
    for (int stage = passed; passed < 4 && time < 1200; time += 1.0 / 50) {
        player.play();
        frames(1);
        if (std::exchange(stage, passed) != passed) std::printf("stage %d passed after %.0f s\n", passed, time);
    }
    EXPECT_EQ(passed, 4) << "after " << time << " s; open: " << openPages();
}
