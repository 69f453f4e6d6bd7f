#pragma once
#include "engine/effects/Mesh.h"

#include <cstdint>
#include <vector>

/// The unit meshes that all solids are drawn with: 1 from end to end, around their middle. Each holds its faces and,
/// turned inside out, a hull that the shader blows up a little: it shows around the solid as a dark outline.
struct MeshVertex {
    Vec3 at;
    float end; ///< of a capsule: which round end it is on, 1 or -1; else 0
    Vec3 normal;
    Vec3 outward; ///< where the hull grows; zero for the faces
};

struct MeshData {
    std::vector<MeshVertex> vertices;
    std::vector<std::uint16_t> corners; ///< three for each triangle
};

MeshData makeMesh(Mesh::Form form);
