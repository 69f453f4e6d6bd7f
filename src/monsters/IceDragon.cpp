#include "monsters/IceDragon.h"

static const Registered<IceDragon> registeredIceDragon;
