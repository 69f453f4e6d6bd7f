#include "engine/effects/Mesh.h"

#include "engine/SceneObject.h"
#include "engine/World.h"
#include "engine/effects/Effects.h"

static const Registered<Mesh> registeredMesh;

void Mesh::onEnable() { world().effects->meshes.push_back(this); }
void Mesh::onDisable() { std::erase(world().effects->meshes, this); }
