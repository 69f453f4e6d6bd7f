#pragma once
#include "engine/effects/Mesh.h"

#include <cstdint>
#include <vector>

/// The unit meshes that all solids are drawn with: 1 from end to end, around their middle. Those with edges hold,
/// besides their faces, a hull that is turned inside out: the shader blows it up a little, and it shows as a dark
/// outline. Round ones get theirs where they turn away from the viewer.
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

/// Each form has a mesh of its own, and the round ones a second with fewer faces for where they are small.
constexpr int MeshCount = 8;
int meshNumber(Mesh::Form form, bool isSmall);
MeshData makeMesh(int number);
