#pragma once
#include "engine/SceneObject.h"
#include "progress/TeachStep.h"

/// A place in the stage that teaches something when the hero or his pet comes there, once.
class TriggerTeach : public Component {
public:
    TriggerTeachEnum triggerTeachEnum = TriggerTeachEnum::Move;

    void onStart() override;
    void onTriggerEnter(SceneObject& other) override;

    FIELDS(TriggerTeach, triggerTeachEnum)
};
