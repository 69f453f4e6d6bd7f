#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"

/// What shows beside the head of the hero who waits: the life that he would come with, and a glow while he is the one
/// to call, because the other is weak.
class WaitingHero : public Component {
public:
    float weak = 0.35F; ///< share of life from which the hero in play needs him
    Need<Image> Life;
    Need<SceneObject> Call;

    void onFrame() override;

    FIELDS(WaitingHero, weak, Life, Call)
};
