#pragma once
#include "engine/SceneObject.h"

/// The developers' scene "Practice": a hero who has learned everything, on a field with nothing of a stage around him.
/// The letter N brings the next hero, M the next pet, and F strikes his fatal skill at once. All other keys are the
/// game's.
class Practice : public Component {
public:
    int hero = 0;    ///< who begins
    int chapter = 0; ///< the stage whose rules count; on a ride the vehicle brings him

    void onStart() override;
    void onFrame() override;

    FIELDS(Practice, hero, chapter)

private:
    void bringHero();
    void bringPet();
};
