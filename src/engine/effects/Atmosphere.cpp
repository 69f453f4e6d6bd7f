#include "engine/effects/Atmosphere.h"

#include "engine/World.h"
#include "engine/effects/Effects.h"

#include <algorithm>

static const Registered<Atmosphere> registeredAtmosphere;

void Atmosphere::onEnable() {
    std::vector<Atmosphere*>& all = world().effects->atmospheres;
    all.insert(std::ranges::upper_bound(all, order, {}, &Atmosphere::order), this);
}
void Atmosphere::onDisable() { std::erase(world().effects->atmospheres, this); }
