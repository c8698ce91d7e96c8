// Triangles that are built once and drawn in many frames.
#pragma once

#include <cstdint>
#include <vector>

namespace platform {

struct MeshVertex {
    float x = 0, y = 0, z = 0;
    std::uint32_t diffuse = 0xffffffff;  // ARGB
    float u = 0, v = 0;
    float u2 = 0, v2 = 0;  // Coordinates in the second texture.
};

// Where a mesh is drawn, and in what light.
struct MeshUniforms {
    // Transforms a vertex (x, y, z, 1) to (X * w, Y * w, Z * w, w), where X, Y and Z are those of a
    // `ScreenVertex`. The four rows are the factors for x, y, z and 1.
    float toScreen[4][4];
    float tint[3] = {1, 1, 1};  // Factors for red, green and blue.
    // At the distance w, `fog[0]` * w + `fog[1]` of the colour stays, and the rest is fog.
    float fog[2] = {0, 1};
    bool operator==(const MeshUniforms&) const = default;
};

// Three vertices form a triangle. The device makes its own copy of the mesh when it first draws it, so any
// thread may create, fill and delete meshes.
class Mesh {
public:
    Mesh() = default;
    ~Mesh();
    Mesh(const Mesh&) = delete;
    Mesh& operator=(const Mesh&) = delete;

    void Add(const MeshVertex& vertex);
    int Size() const { return static_cast<int>(m_vertices.size()); }
    const MeshVertex& operator[](int i) const { return m_vertices[i]; }

private:
    friend class MeshUploads;
    std::vector<MeshVertex> m_vertices;
    // Number of the device's buffer that has the copy. 0 if there is none.
    mutable std::uint32_t m_store = 0;
    mutable int m_first = 0;  // Number of the first vertex in that buffer.
};

}  // namespace platform
