// The triangles of one model node.
#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "core/vector.h"

enum ModelShade : std::int32_t { kShadeNone = 0, kShadeFlat = 1, kShadeSmooth = 2 };

struct TexVertex {
    std::uint32_t color = 0xffffffff;  // ARGB
    float u = 0;
    float v = 0;
};

struct RsmFace {
    std::uint16_t vertex[3] = {};
    std::uint16_t texVertex[3] = {};
    std::uint16_t texture = 0;  // Index in the node's textures.
    std::uint16_t unused = 0;
    std::int32_t twoSided = 0;
    std::int32_t smoothGroup = 0;  // 0 to 31
};
static_assert(sizeof(RsmFace) == 24);

struct C3dMesh {
    std::vector<Vec3> vertices;
    std::vector<TexVertex> texVertices;
    std::vector<RsmFace> faces;  // Sorted by texture.
    std::vector<Vec3> faceNormals;
    std::vector<std::array<Vec3, 3>> vertexNormals;  // One normal for each corner of each face.
};

// Removes the faces that use a missing vertex, or all faces if there is no texture. Replaces texture indexes
// that are too large by valid ones, and clamps smoothing groups to their range.
void DropBrokenFaces(std::vector<RsmFace>& faces, std::size_t vertices, std::size_t texVertices,
                     std::size_t textures);

// Calculates the normals. Faces of the same smoothing group share the normals of their common vertices. The
// edges between groups stay hard.
void ComputeSmoothNormals(C3dMesh& mesh);
