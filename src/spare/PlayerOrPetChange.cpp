#include "engine/SceneObject.h"

/// Marks where hero and pet change places. It does nothing itself.
class PlayerOrPetChange : public Component {};

static const Registered<PlayerOrPetChange> registeredPlayerOrPetChange;
