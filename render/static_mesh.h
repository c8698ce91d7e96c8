// Triangles that are created once and drawn in many frames: the ground, houses, trees.
//
// They are kept in the memory of the graphics card, which also computes their position, light and fog. So
// even large meshes cost the processor nearly nothing:
//
//     mesh.AddTriangle(texture, a, b, c);  // Once, on any thread.
//     mesh.Render(view, tint);             // In each frame.
//
// Things that never move should have world coordinates and be drawn with the camera's matrix. Then all
// triangles with the same texture are drawn in one call, even if they belong to several meshes. Things that
// move need a mesh and a matrix of their own. Leave out meshes that are completely off the screen, but don't
// check single triangles.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "core/vector.h"
#include "platform/mesh.h"

class CTexture;

struct MeshVertex {
    Vec3 position;
    std::uint32_t color = 0xffffffff;  // ARGB
    float u = 0, v = 0;
    float lightU = 0, lightV = 0;  // The position in the light map.
};

// A triangle is visible only from the side from which its corners run counterclockwise. Add it twice, in both
// directions, to make it visible from both sides. The textures must exist as long as the mesh is drawn.
class StaticMesh {
public:
    void AddTriangle(CTexture* texture, const MeshVertex& a, const MeshVertex& b, const MeshVertex& c);

    // `toCamera` converts the mesh's coordinates to those of the camera. `tint` contains factors for red,
    // green and blue. Parts whose texture is translucent are blended, and sorted by the depth of their
    // centre. The mesh must exist until the frame is drawn.
    void Render(const Matrix& toCamera, const Vec3& tint) const;
    // Draws the ground: after all solid models, and never blended. Each pixel is the light map's colour, plus
    // the light map's alpha times the colour of the mesh. Without a light map (null, or switched off by the
    // player) only the mesh's colour is drawn.
    void RenderGround(const Matrix& toCamera, const Vec3& tint, CTexture* lightmap) const;

private:
    struct Part {
        CTexture* texture;
        std::unique_ptr<platform::Mesh> mesh;
        Vec3 low, high;  // Two opposite corners of the box around the part.
    };
    std::vector<Part> m_parts;  // One part per texture.
};
