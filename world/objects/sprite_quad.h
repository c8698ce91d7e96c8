// One layer of a sprite on its way to the screen.
#pragma once

#include <cstdint>

#include "core/vector.h"

struct CSprClip;
struct SprImage;

// Where an object's feet are on the screen, and how large it is there.
struct BodyPlace {
    Vec3 viewPos;  // before the camera
    float x = 0, y = 0;
    float rhw = 0;        // 1 / w
    float scale = 0;      // pixels a pixel of the sprite
    float xShift = 0;     // pixels
    Vec3 light{1, 1, 1};  // of the ground there: factors of red, green and blue

    // What effects do to the whole figure. All its layers share it, or they would fall apart.
    float squash = 1;                // of its height, towards the feet
    float jolt = 0, upwardJolt = 0;  // pixels to the right and upwards
    int spin = 0;                    // degrees
    float middle = 0;                // pixels above the feet, about which it spins
};

struct SpriteQuad {
    float top = 0, left = 0, bottom = 0, right = 0;  // a mirrored one has its left on the right
    float rhwBottom = 0, rhwTop = 0;
    float rhwMiddle = 0;  // on the middle row of the screen, if it reached there: tells who is nearer
    std::uint32_t color = 0xffffffff;
    float angle = 0;  // degrees
    const SprImage* image = nullptr;

    // The same image, grown by so many pixels on every side.
    SpriteQuad Widened(float pixels) const;
};

// What `CRenderObject::RenderLayer` lays out.
struct SpriteLayer {
    const CSprClip* clip = nullptr;
    const SprImage* image = nullptr;
    int flatIndex = 0;               // orders the layers of an object with `m_flatDepth`
    int depthIndex = 0;              // of all others
    float xOffset = 0, yOffset = 0;  // pixels of the sprite
    bool isSteep = false;
};

// A laid out layer while its effects are drawn round it.
struct LayerDrawing {
    SpriteQuad quad;
    const CSprClip* clip = nullptr;
    const std::uint32_t* palette = nullptr;
    int flags = 0;      // `RenderFlags`
    float sortKey = 0;  // one for all layers of a body
};
