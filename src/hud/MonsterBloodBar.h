#pragma once
#include "engine/SceneObject.h"

/// A boss's life as layers of 1000, one behind the other.
class MonsterBloodBar : public Component {};
