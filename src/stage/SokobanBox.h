#pragma once
#include "engine/SceneObject.h"

/// A box that the hero pushes. One that has met another box stands fast, and he climbs it, as he does a wall.
class SokobanBox : public Component {
public:
    Need<SceneObject> TheHighPoint; ///< its top
    bool isNeedClimb = false;
    float TheHighPointPos = 0; ///< height of the top

    void onCreate() override { TheHighPointPos = TheHighPoint->position().y; }
    void onFrame() override;
    void onTriggerEnter(SceneObject& other) override;

    FIELDS(SokobanBox, TheHighPoint, isNeedClimb)
};
