#pragma once
#include "Folder.h"
#include "Game.h"
#include "engine/canvas/Interface.h"
#include "engine/input/Input.h"
#include "foundation/UIManager.h"

/// The game from its first scene on, with a fresh store, as a player meets it.
class Started : public Game {
protected:
    /// What must stand before the first scene, such as the phone's Java side, is set up in `prepare`.
    explicit Started(std::function<void()> prepare = {}, World::Settings settings = {});

    /// Ends the game and starts it once more, on the store that it left.
    void startAgain();
    void startKilled(); ///< the same after the process was killed

    UIManager& panels() { return UIManager::mInstance(); }

    /// Runs until the start-up's loading panel has gone.
    void finishLoading();
    /// Taps the middle of an object by its path below a panel, and lets a frame pass for each step.
    void tap(EnumUIType panel, const std::string& path);
    void tap(SceneObject& object);
    void press(Key key);
    std::string openPages(); ///< for whoever looks for the reason

private:
    void begin();
    std::function<void()> prepare_;
};

/// The same when the start-up is over, of a player who has accepted the policy.
class Menus : public Started {
protected:
    Menus();
};

/// A player whose progress is on disk, so that his game can be killed. He has taken the day's gifts.
class OnDisk : protected Folder, public Started {
protected:
    OnDisk();
};
