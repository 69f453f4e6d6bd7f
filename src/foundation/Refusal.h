#pragma once
#include "engine/SceneObject.h"
#include "engine/World.h"
#include "engine/canvas/Text.h"

/// Tells the player why the game can't begin. When he has read it, the game ends.
class Refusal : public Component {
public:
    Need<Text> words;

    void Leave() { world().quit(); }

    FIELDS(Refusal, words)
    OPERATIONS(Refusal, Leave)
};
