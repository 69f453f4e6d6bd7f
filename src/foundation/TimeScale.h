#pragma once
#include "engine/World.h"

#include <utility>

/// Nesting pauses: game time stands still until every pause has ended. Slow motion is written to the clock itself.
class TimeScale {
public:
    static void SetPause(bool isPause) { isPause ? world().clock.pause() : world().clock.resume(); }
    static bool GetCurIsPause() { return world().clock.pauses() > 0; }
    /// For whoever leaves a stage: a mechanism, a lesson or a page may each hold one.
    static void EndAllPauses() { world().clock.letRun(); }
    /// The scale that the game runs at whenever no pause is left.
    static void SetNormalTimeScale(float timeScale) { world().clock.setNormalScale(timeScale); }
};

/// A page's own pause. It ends once, in whichever way the page goes.
class OwnPause {
public:
    void Begin() {
        if (!std::exchange(isHeld, true)) TimeScale::SetPause(true);
    }
    void End() {
        if (std::exchange(isHeld, false)) TimeScale::SetPause(false);
    }

private:
    bool isHeld = false;
};
