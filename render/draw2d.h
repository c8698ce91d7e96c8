// Draws quads and sprites directly on the screen, over everything that was queued before.
#pragma once

#include <cstdint>

#include "render/renderer.h"

class CActRes;
class CSprRes;
class CTexture;
struct CMotion;
struct CSprClip;
struct SprImage;

struct ScreenRect {  // In pixels of the frame.
    float left = 0, top = 0, right = 0, bottom = 0;
};

inline constexpr float kScreenDepth = 0.0999f;  // The usual `depth` for `DrawQuad2D`.

// `angle` is in whole degrees and turns the quad about its centre. `depth` is 1 / w, so a larger value is
// nearer. `part` selects a part of the texture's image, from 0 to 1.
void DrawQuad2D(const ScreenRect& rect, int angle, float depth, std::uint32_t argb, CTexture* texture,
                const TextureRect& part = {});

// Draws a rectangle of one colour, or nothing if its alpha is 0.
void DrawScreenRect(int x, int y, int width, int height, std::uint32_t argb);

// Draws one motion of an action, with its anchor at (x, y). Draws nothing if a resource is missing.
void DrawActFrame(float x, float y, const CActRes* act, const CSprRes* spr, int action, int motion,
                  float scale = 1, int angle = 0, std::uint32_t argb = 0xffffffff);

// Draws one image of a motion. Pass another palette than the sprite's own to recolour it.
void DrawSprClip(float x, float y, const CSprClip& clip, const CSprRes& spr, const std::uint32_t* palette,
                 float scale, int angle, std::uint32_t argb);

// Returns the texture that holds a sprite image, and its position there in `part`. Palette images share one
// large texture.
CTexture* GetSpriteTexture(const SprImage& image, const std::uint32_t* palette, TextureRect& part);
