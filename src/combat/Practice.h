#pragma once
#include "engine/SceneObject.h"

/// The developers' scene "Practice": a hero on a field, with nothing of a stage around him. The letter N brings the
/// next hero, P the next pet. A and D walk, J hits, W jumps, R rolls, K, L and I are his skills, F the fatal one.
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
