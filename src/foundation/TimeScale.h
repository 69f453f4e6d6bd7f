#pragma once
#include "engine/World.h"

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
