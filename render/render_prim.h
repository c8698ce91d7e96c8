// The records that everything drawn is made of: transformed, lit vertices with a texture.
#pragma once

#include <cstdint>

#include "platform/graphics.h"

class CTexture;

using TLVertex = platform::ScreenVertex;

// One draw. A record from the quad pool points to its own four vertices, in the order of a strip: top left,
// top right, bottom left, bottom right.
struct RenderPrim {
    TLVertex* vertices = nullptr;
    int vertexCount = 0;
    CTexture* texture = nullptr;  // null draws untextured
    const std::uint16_t* indices = nullptr;
    int indexCount = 0;   // 0 draws without indices
    float rhwMiddle = 0;  // of bodies only: see `SpriteQuad`
    // Read by the list of records with a blend of their own only.
    platform::Blend sourceBlend{}, targetBlend{};
    int blendMode = 0;  // 0 to 15, see `CRenderer::SetBlendMode`
    platform::Primitive type = platform::Primitive::TriangleList;
    // Of a mesh that stays on the card; such a record has no vertices of its own. See `StaticMesh`.
    const platform::Mesh* mesh = nullptr;
    const platform::MeshPlace* place = nullptr;
    CTexture* lightmap = nullptr;  // of the ground
    TLVertex quad[4];
};

// A triangle that its effect keeps until the frame is drawn.
struct TrianglePrim {
    TLVertex vertices[3];
    CTexture* texture = nullptr;
    platform::Blend sourceBlend{}, targetBlend{};
};
