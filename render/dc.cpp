#include "render/dc.h"

#include <algorithm>

#include "core/act_res.h"
#include "core/spr_res.h"
#include "render/texture.h"

using platform::TexelFormat;

namespace {

constexpr int kTileSize = 256;
constexpr std::uint32_t kOpaque = 0xff000000;

struct Tile {
    int x, y, width, height;
};

// Calls `use` for each tile, row by row. The tiles at the right and lower edge may be smaller.
template <typename Use>
void ForEachTile(int width, int height, const Use& use) {
    for (int y = 0; y < height; y += kTileSize) {
        for (int x = 0; x < width; x += kTileSize)
            use(Tile{x, y, std::min(kTileSize, width - x), std::min(kTileSize, height - y)});
    }
}

// Returns an opaque 32-bit pixel. Each channel is scaled to its whole range, so that white stays white.
std::uint32_t ToPixel(TexelFormat format, std::uint32_t texel) {
    return kOpaque | platform::FromTexel(format, texel);
}

}  // namespace

CDCBitmap::CDCBitmap(int width, int height) { Create(width, height); }
CDCBitmap::~CDCBitmap() = default;

void CDCBitmap::Create(int width, int height) {
    m_width = std::max(width, 0);
    m_height = std::max(height, 0);
    m_pixels.assign(static_cast<std::size_t>(m_width) * m_height, kColorKey);
    m_textures.clear();
    m_dirty = true;
}

void CDCBitmap::Resize(int width, int height) {
    if (m_width < width || m_height < height) Create(width, height);
}

platform::Canvas CDCBitmap::GetDC() {
    m_dirty = true;
    return {m_pixels.data(), m_width, m_height, m_width};
}

void CDCBitmap::CopyPixels(int x, int y, int width, int height, const std::uint32_t* pixels, int pitch,
                           bool skipKey) {
    m_dirty = true;
    const int left = std::max(x, 0), right = std::min(x + width, m_width);
    const int top = std::max(y, 0), bottom = std::min(y + height, m_height);
    if (left >= right) return;
    for (int row = top; row < bottom; ++row) {
        const std::uint32_t* from = pixels + static_cast<std::ptrdiff_t>(row - y) * pitch + (left - x);
        std::uint32_t* to = &m_pixels[static_cast<std::size_t>(row) * m_width + left];
        if (!skipKey) {
            std::copy_n(from, right - left, to);
            continue;
        }
        for (int i = 0; i < right - left; ++i) {
            if (from[i] != kColorKey) to[i] = from[i];
        }
    }
}

void CDCBitmap::PutPixels(int x, int y, int width, int height, const std::uint32_t* pixels, bool skipKey) {
    CopyPixels(x, y, width, height, pixels, width, skipKey);
}

void CDCBitmap::CopyRect(int x, int y, int width, int height, const CDCBitmap& source) {
    if (x < 0 || y < 0) return;
    CopyPixels(x, y, std::min(width, source.m_width), std::min(height, source.m_height),
               source.m_pixels.data(), source.m_width, false);
}

void CDCBitmap::DrawActFrame(int x, int y, const CSprRes& sprite, const CMotion& frame,
                             const Palette& palette) {
    const platform::Canvas dc = GetDC();
    for (const CSprClip& clip : frame.clips) {
        const SprImage* image = sprite.GetImage(clip.imageKind, clip.imageIndex);
        if (image == nullptr || clip.imageKind != kPaletteImage) continue;
        const int width = image->DrawnWidth(), height = image->DrawnHeight();
        const int left = x - width / 2, top = y - height / 2;
        const std::vector<std::uint8_t> indexes =
            CSprRes::DecodeRle(image->data, image->width, image->height);
        for (int i = 0; i < width * height; ++i) {
            const int row = i / width, column = i % width;
            const int index =
                indexes[row * image->height / height * image->width + column * image->width / width];
            if (index == 0) continue;
            dc.SetPixel(left + (clip.IsMirrored() ? width - 1 - column : column), top + row,
                        ToPixel(TexelFormat::A1R5G5B5, palette[index]));
        }
    }
}

void CDCBitmap::DrawSprImage(int x, int y, const CTexture& source, int sourceX, int sourceY, int width,
                             int height, bool mirror, int scaleX, int scaleY) {
    const platform::Texture* surface = source.GetSurface();
    if (surface == nullptr || sourceX < 0 || sourceY < 0) return;
    const TexelFormat format = surface->Format();
    if (format != TexelFormat::A1R5G5B5 && format != TexelFormat::A4R4G4B4) return;
    const int alphaBits = format == TexelFormat::A1R5G5B5 ? 0x8000 : 0xf000;
    const platform::Canvas dc = GetDC();
    width = std::min(width, surface->Width() - sourceX);
    height = std::min(height, surface->Height() - sourceY);
    for (int row = 0; row < height; ++row) {
        const auto* from = surface->Row<std::uint16_t>(sourceY + row, sourceX);
        for (int column = 0; column < width; ++column) {
            const std::uint16_t texel = from[mirror ? width - 1 - column : column];
            if ((texel & alphaBits) == 0) continue;
            const int left = x + column * scaleX, top = y + row * scaleY;
            dc.FillRect({left, top, left + scaleX, top + scaleY}, ToPixel(format, texel));
        }
    }
}

void CDCBitmap::ClearSurface(const platform::Rect* rect, std::uint32_t argb) {
    const platform::Rect whole{0, 0, m_width, m_height};
    GetDC().FillRect(rect ? *rect : whole, argb);
}

void CDCBitmap::Upload() {
    if (m_textures.empty()) {
        ForEachTile(m_width, m_height, [&](const Tile& tile) {
            m_textures.push_back(
                std::make_unique<CTexture>(tile.width, tile.height, CTexture::kScreen, false));
        });
    }
    for (std::uint32_t& pixel : m_pixels) pixel |= kOpaque;
    std::size_t index = 0;
    ForEachTile(m_width, m_height, [&](const Tile& tile) {
        const std::uint32_t* pixels = &m_pixels[static_cast<std::size_t>(tile.y) * m_width + tile.x];
        m_textures[index++]->Update(0, 0, tile.width, tile.height, pixels, false, m_width);
    });
    m_dirty = false;
}

void CDCBitmap::DrawSurface(int x, int y, std::uint32_t argb) {
    if (m_dirty) Upload();
    std::size_t index = 0;
    ForEachTile(m_width, m_height, [&](const Tile& tile) {
        m_textures[index++]->DrawTexture(x + tile.x, y + tile.y, tile.width, tile.height, argb);
    });
}
