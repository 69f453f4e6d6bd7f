#pragma once
/// What every test stands on: a world of its own, stepped frame by frame, and a watch over the log. A test fails on any
/// fault the engine reports that it did not announce.

#include "engine/Log.h"
#include "engine/World.h"

#include <gtest/gtest.h>

class Game : public testing::Test {
    std::vector<std::string> faults_, expected_;
    World::Settings settings_;
    std::optional<World> own_; // always in the same place, also after a restart

public:
    explicit Game(World::Settings settings = {});
    ~Game() override;

    /// The world ends before the members of the test's own class do.
    void TearDown() override;

    double frameTime = 1.0 / 50;  ///< seconds that a frame lasts, if not said
    std::function<void()> before; ///< runs before each frame: a player's thumbs, say

    void frames(int count) { frames(count, frameTime); }
    void frames(int count, double seconds);
    void run(double seconds);
    /// Runs until something is so, for some seconds at most; tells whether it is.
    bool until(double seconds, const std::function<bool()>& isSo);
    /// Runs until something is so, and fails when it isn't within some seconds; gives those it took.
    double waitFor(const std::function<bool()>& isSo, double atMost = 8);

    /// Ends the world and begins another with the same settings: what the store holds comes along.
    void restart();
    /// The same after the process was killed: only what the store had on disk counts.
    void restartKilled();

    /// Announces a fault: some report must hold this text.
    void expectFault(std::string text) { expected_.push_back(std::move(text)); }

    /// All lines written so far, faults too.
    std::vector<std::string> lines;
    bool wrote(std::string_view text) const;

    World& world;

private:
    void checkFaults();
};

/// A component that runs what a test gives it.
class Probe : public Component {
public:
    using Call = std::function<void(Probe&)>;
    Call create, enable, start, frame, disable, destroyed;

    void onCreate() override { call(create); }
    void onEnable() override { call(enable); }
    void onStart() override { call(start); }
    void onFrame() override { call(frame); }
    void onDisable() override { call(disable); }
    void onDestroy() override { call(destroyed); }

private:
    void call(const Call& what) {
        if (what) what(*this);
    }
};
