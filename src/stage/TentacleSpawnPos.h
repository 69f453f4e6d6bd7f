#pragma once
#include "engine/SceneObject.h"

/// A place in the great plant's ring where a tentacle can come up.
class TentacleSpawnPos : public Component {
public:
    int index = 0;

    void onStart() override;

    FIELDS(TentacleSpawnPos, index)
};
