// Triangles of the map that are built once and drawn in many frames.
#pragma once

#include <cstdint>
#include <vector>

#include "core/vector.h"

class CTexture;

struct MapVertex {
    Vec3 position;
    std::uint32_t color = 0xffffffff;  // ARGB
    float u = 0, v = 0;
    float lightU = 0, lightV = 0;  // on the light map
};

// Seen from the side from which each triangle runs counterclockwise.
class MapMesh {
public:
    // Neighbours of one texture are drawn together: sort them.
    void AddTriangle(CTexture* texture, const MapVertex& a, const MapVertex& b, const MapVertex& c);

    // `tint` are factors of red, green and blue.
    void Render(const Matrix& toCamera, const Vec3& tint, CTexture* lightmaps = nullptr) const;

private:
    struct Part {
        CTexture* texture;
        int first, count;  // vertices
    };
    std::vector<MapVertex> m_vertices;
    std::vector<Part> m_parts;
};
