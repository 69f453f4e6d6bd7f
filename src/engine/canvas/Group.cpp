#include "engine/canvas/Group.h"

static const Registered<Group> registeredGroup;
