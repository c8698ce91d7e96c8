// The 2D surfaces that windows draw themselves into.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "core/palette.h"
#include "platform/canvas.h"

class CSprRes;
class CTexture;
struct CMotion;

// Opaque magenta. Pixels of this colour are transparent on every 2D surface.
inline constexpr std::uint32_t kColorKey = 0xffff00ff;

// A surface of 32-bit pixels (ARGB, the top row first). It is shown through textures of up to 256 x 256
// pixels, which are updated only after something was drawn on the surface.
class CDCBitmap {
public:
    CDCBitmap(int width, int height);  // Filled with the transparent colour.
    ~CDCBitmap();
    CDCBitmap(const CDCBitmap&) = delete;
    CDCBitmap& operator=(const CDCBitmap&) = delete;

    int GetWidth() const { return m_width; }
    int GetHeight() const { return m_height; }
    const std::uint32_t* GetPixels() const { return m_pixels.data(); }

    // If the surface is narrower or lower than this, it gets exactly this size and is cleared. Otherwise
    // nothing changes.
    void Resize(int width, int height);

    // Returns a canvas for drawing text (with `CDCHelper` from render/fonts.h) and plain shapes. It is valid
    // until the next `Resize`. Get a new one for each redraw, because this call marks the surface as changed.
    platform::Canvas GetDC();

    // Copies `pixels`, in rows of `width` pixels, to (x, y). With `skipKey`, magenta pixels are left out.
    void PutPixels(int x, int y, int width, int height, const std::uint32_t* pixels, bool skipKey);
    // Copies the upper left part of `source` to (x, y).
    void CopyRect(int x, int y, int width, int height, const CDCBitmap& source);
    // Draws the images of one frame of a sprite's animation, each centred on (x, y). Images with their own
    // colours instead of palette indexes are left out.
    void DrawActFrame(int x, int y, const CSprRes& sprite, const CMotion& frame, const Palette& palette);
    // Draws a part of a 16-bit texture, each texel as a block of `scaleX` x `scaleY` pixels.
    void DrawSprImage(int x, int y, const CTexture& source, int sourceX, int sourceY, int width, int height,
                      bool mirror, int scaleX, int scaleY);
    // Fills `rect`, or the whole surface if it is null.
    void ClearSurface(const platform::Rect* rect, std::uint32_t argb);

    // Shows the surface in this frame, with its upper left corner at (x, y) of the screen. `argb` tints it.
    void DrawSurface(int x, int y, std::uint32_t argb = 0xffffffff);

private:
    void Create(int width, int height);
    void CopyPixels(int x, int y, int width, int height, const std::uint32_t* pixels, int pitch,
                    bool skipKey);
    void Upload();

    int m_width = 0, m_height = 0;
    bool m_dirty = true;
    std::vector<std::uint32_t> m_pixels;
    std::vector<std::unique_ptr<CTexture>> m_textures;  // The tiles of the surface, row by row.
};
