#pragma once
/// Game time, real time and the calendar.

#include <chrono>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>

/// A local date and time of day, to the second.
using LocalTime = std::chrono::local_seconds;

/// The one stored form of a date: "2026-03-01 18:05:00".
std::string toText(LocalTime time);
/// Nothing when the text is no date in that form.
std::optional<LocalTime> parseLocalTime(const std::string& text);

/// Sums of frame times fall short of a round number by rounding alone; that must not cost a frame.
inline constexpr double TimeTolerance = 1e-9;

class Clock {
public:
    Clock();

    double time() const { return time_; }           ///< game seconds so far; stands while the time scale is 0
    double frameTime() const { return frameTime_; } ///< game seconds of this frame; of the step inside a physics step
    double realTime() const { return realTime_; }
    double realFrameTime() const { return realFrameTime_; } ///< at most `LongestFrame`
    std::int64_t frame() const { return frame_; }           ///< number of the running frame, from 1
    std::int64_t physicsSteps() const { return physicsSteps_; }

    /// The time scale has this one owner. While the game is paused it is 0, whatever is written here; when the last
    /// pause ends it is the normal scale again.
    double scale() const { return pauses_ > 0 ? 0 : scale_; }
    void setScale(double scale) { scale_ = scale; }
    void setNormalScale(double scale) { normalScale_ = scale_ = scale; }

    void pause() { ++pauses_; }
    void resume(); ///< ends one pause; without one it does nothing
    int pauses() const { return pauses_; }
    /// No pause is open and no slow motion runs: so every scene begins.
    void letRun();

    LocalTime now() const { return calendar_(); }
    void setCalendar(std::function<LocalTime()> calendar) { calendar_ = std::move(calendar); }

    static constexpr double LongestFrame = 0.1;
    static constexpr double PhysicsStep = 0.02;

private:
    friend class World;
    void beginFrame(double realSeconds);
    bool beginPhysicsStep(); ///< whether a step is due; the frame time reads as the step until `endPhysicsSteps`
    void endPhysicsSteps() { frameTime_ = wholeFrameTime_; }

    double time_ = 0, realTime_ = 0;
    double frameTime_ = 0, wholeFrameTime_ = 0, realFrameTime_ = 0;
    double physicsDebt_ = 0;
    double scale_ = 1, normalScale_ = 1;
    int pauses_ = 0;
    std::int64_t frame_ = 0, physicsSteps_ = 0;
    std::function<LocalTime()> calendar_;
};

/// Which time an animator follows, or whatever else moves by itself.
enum class AnimatorClock : int {
    Game,
    Real,
    RealUnlessPaused, ///< slow motion doesn't touch it, a pause does
};

/// The running world's clock, for formulas.
double gameTime();
double frameTime();
double frameTime(AnimatorClock clock);
float frameStep(); ///< the frame time for what is kept in floats, as speeds and places are: `life -= frameStep()`
double realTime();
double realFrameTime();
