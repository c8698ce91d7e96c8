// The records from which everything is drawn: vertices in screen coordinates with their final colours, and a
// texture.
#pragma once

#include <cstdint>

#include "platform/graphics.h"

class CTexture;

using TLVertex = platform::ScreenVertex;

// One thing to draw. A record from `CRenderer::AllocRP` is a quad and points to its own four vertices: top
// left, top right, bottom left and bottom right.
struct RenderPrim {
    TLVertex* vertices = nullptr;
    int vertexCount = 0;
    CTexture* texture = nullptr;  // If this is null, the record is drawn without a texture.
    const std::uint16_t* indices = nullptr;
    int indexCount = 0;  // If this is 0, the record is drawn without indices.
    // Only for characters and items. If they are drawn in a single pass, they are sorted by this value. Their
    // 1 / w changes from row to row, so this is the value that they would have on the middle row of the
    // screen.
    float rhwMiddle = 0;
    // Only used with `kRenderOwnBlend`.
    platform::Blend sourceBlend{}, targetBlend{};
    int blendMode = 0;  // The index in `g_blendStages`, from 0 to 15.
    platform::Primitive type = platform::Primitive::TriangleList;
    // For a mesh that is kept in the memory of the graphics card. Such a record has no vertices of its own.
    // See `StaticMesh`.
    const platform::Mesh* mesh = nullptr;
    const platform::MeshUniforms* meshUniforms = nullptr;
    CTexture* lightmap = nullptr;  // Only for the ground.
    TLVertex quad[4];
};

// A triangle that belongs to an effect. The effect keeps it until the frame is drawn.
struct TrianglePrim {
    TLVertex vertices[3];
    CTexture* texture = nullptr;
    platform::Blend sourceBlend{}, targetBlend{};
};
