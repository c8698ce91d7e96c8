/*
 * Converts ARGB pictures and packed sprite images to the texels of a texture, and draws textures
 * as quads through the renderer. A picture that is too large is thinned out by a step that is a
 * power of two. `m_filled` records which share of the texture the picture takes up, and drawing
 * turns this share back into texels. `CreateSurface` has to succeed before anything can be
 * written. After writing texels, the changed area is reported to the surface with `MarkChanged`.
 */
#include "render/texture.h"

#include <algorithm>

#include "core/error_msg.h"
#include "core/spr_res.h"
#include "platform/clock.h"
#include "render/device.h"
#include "render/renderer.h"

using platform::Rect;
using platform::TexelFormat;
using platform::Texture;

CTexture g_dummyTexture;

namespace {

// Includes the alpha bit. Magenta without it needs no test, because it is transparent anyway.
constexpr std::uint16_t kMagenta1555 = 0xfc1f;
constexpr std::uint16_t kMagenta4444 = 0x0f0f;  // Without the alpha bits.
constexpr std::uint16_t kMagenta565 = 0xf81f;
// The bits of a colour that a format with 5 bits per channel keeps. Only these are compared, so that the same
// colours are transparent in all formats.
constexpr std::uint32_t kTopBits = 0xf8f8f8, kMagentaTopBits = 0xf800f8;

// Rounds up, because pixel 0 always counts: 5 pixels with a step of 2 are the pixels 0, 2 and 4.
int CountTexels(int pixels, int step) { return (pixels + step - 1) / step; }

// Returns 1 if all pixels of a side fit, 2 if only every second pixel fits, and so on.
int GetPixelStep(int picture, int surface) {
    // A picture of 300 on a surface of 128 needs 300, 150, then 75 texels, so the step is 4.
    // `surface` must be at least 1, because the count for a picture never drops below 1 and the
    // loop wouldn't end.
    int step = 1;
    while (CountTexels(picture, step) > surface) step *= 2;
    return step;
}

// Copies every `stepX`th pixel of every `stepY`th row. `convert` gets the ARGB pixel and the old texel, and
// returns the new texel.
template <typename T, typename Convert>
void Write(Texture& surface, const Rect& to, const std::uint32_t* pixels, int pitch, int stepX, int stepY,
           Convert convert) {
    // `pitch` counts pixels, not bytes. It is multiplied by `stepY` to jump over the rows that are
    // left out.
    for (int y = to.top; y < to.bottom; ++y, pixels += static_cast<std::ptrdiff_t>(pitch) * stepY) {
        T* texel = surface.Row<T>(y, to.left);
        const int width = to.Width();
        if (stepX == 1) {  // The usual case, which the compiler can vectorise.
            for (int x = 0; x < width; ++x) texel[x] = static_cast<T>(convert(pixels[x], texel[x]));
        } else {
            for (int x = 0; x < width; ++x) texel[x] = static_cast<T>(convert(pixels[x * stepX], texel[x]));
        }
    }
}

// Repeats the last column and the last row of the image up to the edge of the texture, because filters mix
// them with the texels beside them.
template <typename T>
void ExtendEdges(Texture& surface, const Rect& picture) {
    // The columns come first, so that the last row is already complete when it is copied
    // downwards, and the corner gets the last pixel, too. The picture must not be empty, because
    // `beyond[-1]` and the row above `bottom` are read.
    for (int y = picture.top; y < picture.bottom; ++y) {
        T* beyond = surface.Row<T>(y, picture.right);
        std::fill_n(beyond, surface.Width() - picture.right, beyond[-1]);
    }
    const T* last = surface.Row<T>(picture.bottom - 1);
    for (int y = picture.bottom; y < surface.Height(); ++y)
        std::copy_n(last, surface.Width(), surface.Row<T>(y));
}

}  // namespace

CTexture::CTexture(int width, int height, int format, bool mayShrink) : m_mayShrink(mayShrink) {
    CreateSurface(width, height, format);
    // Has to follow `CreateSurface`, which may round the sides up: a width of 100 in a texture of
    // 128 fills 0.78 of it.
    SetFilledPart(width, height);
}

void CTexture::SetFilledPart(int pictureWidth, int pictureHeight) {
    // The step is multiplied in, so that a thinned picture gives the same share as a full one: 100
    // pixels give 100 / 128 in a texture of 128, and 100 / (32 * 4) in one of 32.
    const auto part = [](int picture, int surface) {
        return static_cast<float>(picture) / static_cast<float>(surface * GetPixelStep(picture, surface));
    };
    // Both values are stored at once, so another thread can't see the new width with the old
    // height.
    m_filled = {part(pictureWidth, m_width), part(pictureHeight, m_height)};
}

bool CTexture::CreateSurface(int width, int height, int format) {
    g_3dDevice.AdjustTextureSize(width, height);
    m_width = width;
    m_height = height;
    m_format = format;
    // The old surface is freed before the new one is made. With an unsupported format the texture
    // is left without a surface, and the function returns false.
    m_surface.reset();
    const auto make = [&](TexelFormat texels) {
        // The mip-map option only takes effect here, so a change of it needs new surfaces.
        m_surface = std::make_unique<Texture>(texels, width, height, m_mayShrink && g_mipmapOption);
    };
    switch (format) {
        case k1555: make(TexelFormat::A1R5G5B5); break;
        case k4444: make(TexelFormat::A4R4G4B4); break;
        case k565: make(TexelFormat::R5G6B5); break;
        case k8888:
        case kScreen: make(TexelFormat::A8R8G8B8); break;
        default: ErrorMsg("Create Texture::Unsupported pixelformat");
    }
    return m_surface != nullptr;
}

void CTexture::Update(int x, int y, int width, int height, const std::uint32_t* pixels, bool colorKey,
                      int pitch) {
    // The filled part and the colour key are noted even if nothing can be written.
    // `CTexMgr::ReloadAll` uses the noted key later.
    SetFilledPart(width, height);
    m_colorKey = colorKey;
    if (m_surface == nullptr || pixels == nullptr) return;
    const int stepX = GetPixelStep(width, m_width), stepY = GetPixelStep(height, m_height);
    // `x` and `y` are in pixels of the picture, so they shrink by the same steps as its size.
    const int left = x / stepX, top = y / stepY;
    const Rect to = {left, top, left + CountTexels(width, stepX), top + CountTexels(height, stepY)};
    // A picture that would stick out isn't clipped but left out: at `x` = 100, a width of 200
    // doesn't fit into 256.
    if (!m_surface->Contains(to)) return;
    if (pitch == 0) pitch = width;

    // The first argument only selects the texel type; its value isn't used.
    const auto write = [&]<typename T>(T, auto convert) {
        Write<T>(*m_surface, to, pixels, pitch, stepX, stepY, convert);
        if (m_mayShrink) ExtendEdges<T>(*m_surface, to);
    };
    switch (m_surface->Format()) {
        case TexelFormat::A1R5G5B5:
            // Black is compared without the alpha bit, so opaque black is found as well.
            write(std::uint16_t{}, [colorKey](std::uint32_t argb, std::uint16_t) {
                const std::uint32_t texel = ToTexel(TexelFormat::A1R5G5B5, argb);
                return texel == kMagenta1555 || (colorKey && (texel & 0x7fff) == 0) ? 0 : texel;
            });
            break;
        case TexelFormat::A4R4G4B4:
            // Magenta is cleared whatever its alpha is. Other texels keep their 4 bits of alpha.
            write(std::uint16_t{}, [colorKey](std::uint32_t argb, std::uint16_t) {
                const std::uint32_t texel = ToTexel(TexelFormat::A4R4G4B4, argb), color = texel & 0x0fff;
                return color == kMagenta4444 || (colorKey && color == 0) ? 0 : texel;
            });
            break;
        case TexelFormat::R5G6B5:
            // This format has no alpha, so a magenta pixel can only be skipped: the texel that was
            // there before stays. This happens only with the colour key, and black remains black.
            write(std::uint16_t{}, [colorKey](std::uint32_t argb, std::uint16_t before) {
                const std::uint32_t texel = ToTexel(TexelFormat::R5G6B5, argb);
                return colorKey && texel == kMagenta565 ? before : texel;
            });
            break;
        // `k8888` and `kScreen` share this texel format, so `m_format` has to decide. `k8888`
        // takes the pixels unchanged, even magenta ones.
        case TexelFormat::A8R8G8B8:
            if (m_format == kScreen)
                write(std::uint32_t{}, [colorKey](std::uint32_t argb, std::uint32_t) {
                    // An alpha below 128 counts as transparent, anything else becomes opaque. Near
                    // colours match, too: 0xfa03fd is reduced to 0xf800f8 and is magenta, and
                    // 0x070707 is reduced to 0 and is black.
                    const bool isClear = argb >> 31 == 0 || (argb & kTopBits) == kMagentaTopBits ||
                                         (colorKey && (argb & kTopBits) == 0);
                    return isClear ? 0 : argb | 0xff000000;
                });
            else
                write(std::uint32_t{}, [](std::uint32_t argb, std::uint32_t) { return argb; });
            break;
    }
    // `ExtendEdges` has also written outside `to`, so then the whole texture counts as changed.
    m_surface->MarkChanged(m_mayShrink ? Rect{0, 0, m_width, m_height} : to);
}

// The surface must have texels of 16 bits. In the image data, an index of 0 is followed by the
// length of a transparent run: 5 0 3 7 means one pixel of colour 5, three transparent ones and one
// of colour 7.
void CTexture::PutSprImage(int x, int y, int cellWidth, int cellHeight, const SprImage& image,
                           const std::uint32_t* palette) {
    const Rect cell = {x, y, x + cellWidth, y + cellHeight};
    if (m_surface == nullptr || !m_surface->Contains(cell)) return;
    auto next = image.data.begin();
    int clear = 0;  // The transparent pixels that are left of the current run.
    for (int row = 0; row < std::max<int>(image.height, cellHeight); ++row) {
        std::uint16_t* texels = row < cellHeight ? m_surface->Row<std::uint16_t>(y + row, x) : nullptr;
        // Pixels to the right of the cell are decoded but not stored, because the data has no
        // marks for the beginnings of rows. For the same reason, `clear` may carry a run into the
        // next row.
        for (int column = 0; row < image.height && column < image.width; ++column) {
            std::uint16_t texel = 0;
            if (clear > 0) {
                --clear;
            } else if (next == image.data.end()) {
                // If the data ends too early, the remaining pixels become transparent.
                clear = 1;
            } else if (const std::uint8_t index = *next++; index != 0) {
                texel = static_cast<std::uint16_t>(palette[index]);
            } else if (next != image.data.end()) {
                // The current pixel is the first of the run, hence the minus 1. A length of 0 is
                // taken as 1.
                clear = std::max<int>(*next++, 1) - 1;
            }
            if (texels != nullptr && column < cellWidth) texels[column] = texel;
        }
        // An image 20 wide in a cell of 32 leaves the columns 20 to 31 to be cleared. Below the
        // image the whole row is cleared, which removes what the cell held before.
        const int filled = row < image.height ? std::min<int>(image.width, cellWidth) : 0;
        if (texels != nullptr) std::fill(texels + filled, texels + cellWidth, std::uint16_t{0});
    }
    m_surface->MarkChanged(cell);
}

bool CTexture::CopyFrom(const CSurface& source, const Rect& from, const Rect& to) {
    return m_surface != nullptr && source.GetSurface() != nullptr &&
           m_surface->CopyFrom(*source.GetSurface(), from, to);
}

void CTexture::DrawTexture(int x, int y, int width, int height, std::uint32_t color) {
    DrawPart(x, y, width, height, static_cast<float>(width), static_cast<float>(height), color);
}

void CTexture::DrawTextureUsed(int x, int y, int width, int height) {
    // Read once, so that `u` and `v` belong to the same picture.
    const FilledPart filled = m_filled;
    DrawPart(x, y, width, height, filled.u * static_cast<float>(m_width),
             filled.v * static_cast<float>(m_height), 0xffffffff);
}

void CTexture::DrawPart(int x, int y, int width, int height, float texelsWide, float texelsHigh,
                        std::uint32_t color) {
    if (g_renderer == nullptr) return;
    RenderPrim* quad = g_renderer->AllocRP();
    // The quad holds a plain pointer, so the texture must exist until the renderer has drawn it.
    quad->texture = this;
    for (int i = 0; i < 4; ++i) {
        // The corners 0 to 3 are top left, top right, bottom left and bottom right.
        const bool right = (i & 1) != 0, bottom = (i & 2) != 0;
        TLVertex& vertex = quad->vertices[i];
        vertex.x = static_cast<float>(x + (right ? width : 0));
        vertex.y = static_cast<float>(y + (bottom ? height : 0));
        vertex.z = 0.00001f;
        vertex.rhw = 0.99999f;
        vertex.diffuse = color;
        vertex.specular = 0xffffffff;
        // The offset is added at both ends, so it shifts the image without stretching it.
        vertex.u = (g_texelOffsetU + (right ? texelsWide : 0)) / static_cast<float>(m_width);
        vertex.v = (g_texelOffsetV + (bottom ? texelsHigh : 0)) / static_cast<float>(m_height);
    }
    g_renderer->AddRP(quad, kRenderBlended | kRenderOverlay);
}

int CTexture::AddRef() {
    // `CTexMgr::Purge` measures the age of the texture from this time.
    m_lastUse = timeGetTime();
    return ++m_lockCount;
}

// Deletes nothing, even at 0. That is left to `CTexMgr`, which needs a count of exactly 0, so each
// `AddRef` must be matched by one `Release`.
int CTexture::Release() { return --m_lockCount; }
