#include "engine/effects/Atmosphere.h"

#include "engine/World.h"
#include "engine/effects/Effects.h"

static const Registered<Atmosphere> registeredAtmosphere;

void Atmosphere::onEnable() { world().effects->atmospheres.push_back(this); }
void Atmosphere::onDisable() { std::erase(world().effects->atmospheres, this); }
