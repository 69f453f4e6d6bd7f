#include "platform/Pace.h"

#include <cmath>

#include <gtest/gtest.h>

/// How long frames are that take some time to draw, when the display holds them back or only says so.
TEST(PaceTest, TheDisplaySetsThePaceOrSixtyASecond) {
    struct Case {
        double promised, shown, work, expected;
    };
    for (const Case& one :
         {Case{144, 144, 0.004, 1.0 / 144}, Case{100, 100, 0.004, 1.0 / 100}, Case{75, 75, 0.004, 1.0 / 75},
          Case{0, 0, 0.004, 1.0 / 60}, Case{144, 0, 0.001, 1.0 / 60}, Case{0, 0, 0.03, 0.03}}) {
        Pace pace;
        pace.follow(one.promised);
        double now = 100, least = 1, most = 0;
        for (int frame = 0; frame < 4000; ++frame) {
            const double begun = now;
            now += one.work;
            if (one.shown > 0) now = std::ceil(now * one.shown - 1e-6) / one.shown;
            now += pace.wait(now);
            if (frame < 3000) continue;
            least = std::min(least, now - begun);
            most = std::max(most, now - begun);
        }
        EXPECT_NEAR(least, one.expected, 1e-5) << one.promised;
        EXPECT_NEAR(most, one.expected, 1e-5) << one.promised;
    }
}
