// Describes where and how the layers of a sprite are drawn on the screen.
#pragma once

#include <cstdint>

#include "core/vector.h"

struct CSprClip;
struct SprImage;

// The position of an object's feet on the screen, and its size there.
struct BodyPlace {
    Vec3 viewPos;  // In camera coordinates.
    float x = 0, y = 0;
    float rhw = 0;     // 1 / w, where w is the distance from the camera.
    float scale = 0;   // Pixels on the screen per pixel of the sprite.
    float xShift = 0;  // How far the body is moved to the right, in pixels.
    // The light on the ground there, as factors for red, green and blue.
    Vec3 light{1, 1, 1};

    // Changes that visual effects make to the whole body. All layers share them, so that the body stays in
    // one piece.
    float squash = 1;               // Scales the height above the feet.
    float shakeX = 0, shakeUp = 0;  // In pixels, to the right and upwards.
    int spin = 0;                   // In degrees.
    // The height above the feet about which the body spins, in pixels.
    float middle = 0;
};

struct SpriteQuad {
    // If the image is mirrored, `left` is larger than `right`.
    float top = 0, left = 0, bottom = 0, right = 0;
    float rhwBottom = 0, rhwTop = 0;
    // The depth that the layer would have on the middle row of the screen. Bodies are sorted by it.
    float rhwMiddle = 0;
    std::uint32_t color = 0xffffffff;
    float angle = 0;  // In degrees.
    const SprImage* image = nullptr;

    // Returns a copy that is larger by `pixels` on every side.
    SpriteQuad Widened(float pixels) const;
};

// The input of `CRenderObject::RenderLayer`.
struct SpriteLayer {
    const CSprClip* clip = nullptr;
    const SprImage* image = nullptr;
    int flatIndex = 0;               // The order of the layers if the object has `m_flatDepth`.
    int depthIndex = 0;              // The order of the layers of all other objects.
    float xOffset = 0, yOffset = 0;  // In pixels of the sprite.
    bool isSteep = false;
};

// A layer that is being drawn, together with its visual effects.
struct LayerDrawing {
    SpriteQuad quad;
    const CSprClip* clip = nullptr;
    const std::uint32_t* palette = nullptr;
    int flags = 0;  // A combination of `RenderFlags`.
    // The 1 / w by which the renderer sorts the layer. Layers with the same key keep their order.
    float sortKey = 0;
};
