// Triangles that are built once and drawn in many frames.
#pragma once

#include <cstdint>
#include <vector>

namespace platform {

struct MeshVertex {
    float x = 0, y = 0, z = 0;
    std::uint32_t diffuse = 0xffffffff;  // ARGB
    float u = 0, v = 0;
    float u2 = 0, v2 = 0;  // in the second texture
};

// Where a mesh is drawn, and in what light.
struct MeshPlace {
    float toScreen[4][4];  // a row each for x, y, z and 1 of a vertex: together x * w, y * w, z * w and w,
                           // with x, y and z as in `ScreenVertex`
    float tint[3] = {1, 1, 1};  // factors of red, green and blue
    float fog[2] = {0, 1};      // 1 - fog is the first of these * w + the second
    bool operator==(const MeshPlace&) const = default;
};

// Three vertices a triangle. The device keeps a copy of them and makes it when it first draws them, so any
// thread may make, fill and delete a mesh.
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
    mutable std::uint32_t m_store = 0;  // which of the device's stores holds the copy; 0: none
    mutable int m_first = 0;            // its place there
};

}  // namespace platform
