#include "engine/Clock.h"

#include "engine/World.h"

#include <algorithm>
#include <cstdio>
#include <ctime>

#include <fmt/core.h>

namespace chrono = std::chrono;

std::string toText(LocalTime time) {
    const auto day = chrono::floor<chrono::days>(time);
    const chrono::year_month_day date{day};
    const chrono::hh_mm_ss clock{time - day};
    return fmt::format("{:04}-{:02}-{:02} {:02}:{:02}:{:02}", int(date.year()), unsigned(date.month()),
                       unsigned(date.day()), clock.hours().count(), clock.minutes().count(), clock.seconds().count());
}

std::optional<LocalTime> parseLocalTime(const std::string& text) {
    int y = 0, mo = 0, d = 0, h = 0, mi = 0, s = 0, read = 0;
    const int found = std::sscanf(text.c_str(), "%4d-%2d-%2d %2d:%2d:%2d%n", &y, &mo, &d, &h, &mi, &s, &read);
    const chrono::year_month_day date{chrono::year(y), chrono::month(unsigned(mo)), chrono::day(unsigned(d))};
    const bool clockGood = h >= 0 && h < 24 && mi >= 0 && mi < 60 && s >= 0 && s < 60;
    if (found != 6 || read != int(text.size()) || mo < 1 || d < 1 || !date.ok() || !clockGood) return {};
    return chrono::local_days{date} + chrono::hours(h) + chrono::minutes(mi) + chrono::seconds(s);
}

Clock::Clock() {
    calendar_ = [] {
        const std::time_t now = std::time(nullptr);
        std::tm local{};
        localtime_r(&now, &local);
        return LocalTime{chrono::seconds(now + local.tm_gmtoff)};
    };
}

void Clock::resume() {
    if (pauses_ > 0 && --pauses_ == 0) scale_ = normalScale_;
}

void Clock::letRun() {
    pauses_ = 0;
    scale_ = normalScale_;
}

void Clock::beginFrame(double realSeconds) {
    ++frame_;
    realFrameTime_ = std::clamp(realSeconds, 0.0, LongestFrame);
    wholeFrameTime_ = frameTime_ = realFrameTime_ * scale();
    realTime_ += realFrameTime_;
    time_ += frameTime_;
    physicsDebt_ += frameTime_;
}

bool Clock::beginPhysicsStep() {
    // The tolerance keeps 50 frames of 0.02 s at exactly one step each.
    if (scale() == 0 || physicsDebt_ < PhysicsStep - TimeTolerance) return false;
    physicsDebt_ = std::max(0.0, physicsDebt_ - PhysicsStep);
    frameTime_ = PhysicsStep;
    ++physicsSteps_;
    return true;
}

double gameTime() { return world().clock.time(); }
double frameTime() { return world().clock.frameTime(); }
double frameTime(AnimatorClock clock) {
    if (clock == AnimatorClock::Game) return frameTime();
    return clock == AnimatorClock::RealUnlessPaused && world().clock.pauses() > 0 ? 0 : realFrameTime();
}
float frameStep() { return static_cast<float>(frameTime()); }
double realTime() { return world().clock.realTime(); }
double realFrameTime() { return world().clock.realFrameTime(); }
