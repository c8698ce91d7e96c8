// Triangles that are built once and drawn in many frames: the ground, houses, trees.
//
// They stay on the graphics card, which places, lights and fogs them, so a frame costs nothing for a vertex:
//
//     mesh.AddTriangle(texture, a, b, c);  // once, on any thread
//     mesh.Render(view, tint);             // each frame; a few numbers for each texture of the mesh
//
// What keeps still is best built in world coordinates and drawn with the camera's own matrix: everything of
// one texture and matrix goes out in one call, however many meshes it belongs to. What moves as a whole gets
// a mesh and a matrix of its own. There is no need to ask which triangles lie on the screen or face the
// camera; only leave out meshes that are wholly out of sight.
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
    float lightU = 0, lightV = 0;  // on the light map
};

// Seen only from the side from which a triangle's corners run counterclockwise: what is seen from both is
// added twice. The textures must live as long as the mesh is drawn.
class StaticMesh {
public:
    void AddTriangle(CTexture* texture, const MeshVertex& a, const MeshVertex& b, const MeshVertex& c);

    // `toCamera` leads from the mesh to the camera's view; `tint` are factors of red, green and blue. What
    // has a texture of several alphas is blended, in the order of its middle's depth. The mesh must live
    // until the frame is drawn.
    void Render(const Matrix& toCamera, const Vec3& tint) const;
    // The ground comes after all solid models and is never blended. Each pixel is the light map's colour,
    // plus its alpha times that of the mesh; null, or while the player wants none: without light map.
    void RenderGround(const Matrix& toCamera, const Vec3& tint, CTexture* lightmap) const;

private:
    struct Part {
        CTexture* texture;
        std::unique_ptr<platform::Mesh> mesh;
        Vec3 low, high;  // the corners of the box around it
    };
    std::vector<Part> m_parts;  // one for each texture
};
