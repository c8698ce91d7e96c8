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

// Opaque magenta: the transparent colour of every 2D surface.
inline constexpr std::uint32_t kColorKey = 0xffff00ff;

// 32-bit pixels (ARGB, the top row first) that are shown on the screen through textures of up to 256 x 256.
// The textures are written again only after something was drawn here.
class CDCBitmap {
public:
    CDCBitmap(int width, int height);  // filled with the transparent colour
    ~CDCBitmap();
    CDCBitmap(const CDCBitmap&) = delete;
    CDCBitmap& operator=(const CDCBitmap&) = delete;

    int GetWidth() const { return m_width; }
    int GetHeight() const { return m_height; }
    const std::uint32_t* GetPixels() const { return m_pixels.data(); }

    // When it is narrower or lower than asked it becomes exactly that size, and empty; else it stays as it
    // is.
    void Resize(int width, int height);

    // For text (`CDCHelper` in render/fonts.h) and plain shapes. Good until the next `Resize`; ask anew for
    // each redraw, since asking is what marks the surface as changed.
    platform::Canvas GetDC();

    // `pixels` are rows of `width`; with `skipKey` its magenta pixels leave what is there.
    void PutPixels(int x, int y, int width, int height, const std::uint32_t* pixels, bool skipKey);
    void CopyRect(int x, int y, int width, int height, const CDCBitmap& source);  // its upper left part
    // The palette images of one frame, each centred on (x, y).
    void DrawActFrame(int x, int y, const CSprRes& sprite, const CMotion& frame, const Palette& palette);
    // A part of a 16-bit texture, each pixel as a block of `scaleX` x `scaleY`.
    void DrawSprImage(int x, int y, const CTexture& source, int sourceX, int sourceY, int width, int height,
                      bool mirror, int scaleX, int scaleY);
    void ClearSurface(const platform::Rect* rect, std::uint32_t argb);  // null: the whole surface

    // Puts the surface on the screen, this frame, its upper left corner at (x, y). `argb` tints it.
    void DrawSurface(int x, int y, std::uint32_t argb = 0xffffffff);

private:
    void Create(int width, int height);
    void CopyPixels(int x, int y, int width, int height, const std::uint32_t* pixels, int pitch,
                    bool skipKey);
    void Upload();

    int m_width = 0, m_height = 0;
    bool m_dirty = true;
    std::vector<std::uint32_t> m_pixels;
    std::vector<std::unique_ptr<CTexture>> m_textures;  // row by row
};
