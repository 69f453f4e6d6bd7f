#pragma once
#include "engine/Maths.h"

class SceneObject;

/// Puts a piece of the interface where a point of the stage shows on the screen; false when no camera shows the stage.
bool PlaceOver(SceneObject& piece, Vec3 point);
