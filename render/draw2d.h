// Quads and sprites straight on the screen, over everything that was queued before.
#pragma once

#include <cstdint>

#include "render/renderer.h"

class CActRes;
class CSprRes;
class CTexture;
struct CMotion;
struct CSprClip;
struct SprImage;

struct ScreenRect {  // pixels of the picture
    float left = 0, top = 0, right = 0, bottom = 0;
};

inline constexpr float kScreenDepth = 0.0999f;  // of most of what lies flat on the screen

// `angle` in whole degrees about the rectangle's centre; `part` as fractions of the texture's used size.
void DrawQuad2D(const ScreenRect& rect, int angle, float depth, std::uint32_t argb, CTexture* texture,
                const TextureRect& part = {});

// A plain rectangle; nothing when its alpha is 0.
void DrawScreenRect(int x, int y, int width, int height, std::uint32_t argb);

// One motion of an action, with its anchor at (x, y). A missing resource draws nothing.
void DrawActFrame(float x, float y, const CActRes* act, const CSprRes* spr, int action, int motion,
                  float scale = 1, int angle = 0, std::uint32_t argb = 0xffffffff);

// One image of a motion, recoloured by another table than the sheet's own where it is to be.
void DrawSprClip(float x, float y, const CSprClip& clip, const CSprRes& spr, const std::uint32_t* palette,
                 float scale, int angle, std::uint32_t argb);

// The texture that holds an image of a sheet, and where in it: from the shared pages for palette images.
CTexture* GetSpriteTexture(const SprImage& image, const std::uint32_t* palette, TextureRect& part);
