#pragma once
#include "combat/RoleSpawn.h"

/// A black hole: pulls fighters in and holds them at its centre.
class BlackHole : public RoleSpawn {
public:
    Ref<SceneObject> MiddleCenterTF; ///< its centre
};
