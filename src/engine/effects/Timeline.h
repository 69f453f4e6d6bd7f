#pragma once
#include "engine/Component.h"
#include "engine/FieldList.h"

#include <functional>

/// A cutscene: moves and switches the objects below it at given times. It starts by itself when its object is switched
/// on, and runs on game time.
class Timeline final : public Component {
public:
    /// Called once each time it has run to its end or was skipped, never inside the call that switched it on.
    std::function<void()> finished;

    bool isPlaying() const { return playing_; }
    double time() const { return time_; }
    /// Puts everything in its end state and finishes; when it isn't playing nothing happens.
    void skip();

    void onEnable() override;
    void onDisable() override;
    void step();

private:
    double time_ = 0;
    bool playing_ = false;
};
