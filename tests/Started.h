#pragma once
#include "Game.h"
#include "engine/canvas/Interface.h"
#include "engine/input/Input.h"
#include "foundation/UIManager.h"

/// The game from its first scene on, with a fresh store, as a player meets it.
class Started : public Game {
protected:
    Started() {
        world.scenes.load("First");
        frames(1);
    }

    UIManager& panels() { return UIManager::mInstance(); }

    /// Runs until the start-up's loading panel has gone.
    void finishLoading();
    /// Taps the middle of an object by its path below a panel, and lets a frame pass for each step.
    void tap(EnumUIType panel, const std::string& path);
    void tap(SceneObject& object);
    void press(Key key);
};
