/*
 * Fills surfaces with pixels and copies them into the frame. `Update` and `ClearSurface` write
 * first and then mark the changed area. The drawing methods pass the surface to the graphics
 * object of `g_3dDevice`, and do nothing while there is none. A wallpaper differs only in
 * `Update`, which scales a whole picture to the wallpaper's size.
 */
#include "render/surface.h"

#include <algorithm>
#include <cstring>

#include "render/device.h"

using platform::Rect;
using platform::TexelFormat;

// A width of 5 becomes (5 + 3) & ~3 = 8, while 8 stays 8. The members for the size are declared
// before `m_surface`, so they are ready when the texture is created.
CSurface::CSurface(int width, int height)
    : m_width((width + 3) & ~3),
      m_height((height + 3) & ~3),
      m_surface(std::make_unique<platform::Texture>(TexelFormat::A8R8G8B8, m_width, m_height, false)) {}

CSurface::~CSurface() = default;

void CSurface::Update(int x, int y, int width, int height, const std::uint32_t* pixels, bool, int pitch) {
    const Rect rect = {x, y, x + width, y + height};
    // An area that extends beyond the surface is ignored completely, not clipped as in
    // `ClearSurface`.
    if (m_surface == nullptr || pixels == nullptr || !m_surface->Contains(rect)) return;
    for (int row = 0; row < height; ++row, pixels += pitch != 0 ? pitch : width)
        std::memcpy(m_surface->Row<std::uint32_t>(y + row, x), pixels, width * sizeof *pixels);
    m_surface->MarkChanged(rect);
}

void CSurface::ClearSurface(const Rect* rect, std::uint32_t argb) {
    if (m_surface == nullptr) return;
    const Rect all = {0, 0, m_width, m_height};
    // Clips the area to the surface: columns -10 to 20 become 0 to 20.
    const Rect part = rect == nullptr
                          ? all
                          : Rect{std::max(rect->left, 0), std::max(rect->top, 0),
                                 std::min(rect->right, m_width), std::min(rect->bottom, m_height)};
    if (part.IsEmpty()) return;
    m_surface->Fill(part, argb);
    m_surface->MarkChanged(part);
}

void CSurface::DrawSurface(int x, int y, int width, int height, std::uint32_t) {
    auto* graphics = g_3dDevice.GetGraphics();
    if (graphics == nullptr || m_surface == nullptr) return;
    // Both areas get the same size, so the picture is cut off if necessary, but never scaled.
    const int shownWidth = std::min(width, m_width), shownHeight = std::min(height, m_height);
    graphics->Blit(*m_surface, {0, 0, shownWidth, shownHeight}, {x, y, x + shownWidth, y + shownHeight},
                   true);
}

// Stretches or shrinks the whole surface to the given size, starting at the frame's origin. The
// position isn't used.
void CSurface::DrawSurfaceAt(int, int, int width, int height) {
    auto* graphics = g_3dDevice.GetGraphics();
    if (graphics == nullptr || m_surface == nullptr) return;
    graphics->Blit(*m_surface, {0, 0, m_width, m_height}, {0, 0, width, height}, false);
}

void CSurfaceWallpaper::Update(int, int, int width, int height, const std::uint32_t* pixels, bool, int) {
    if (pixels == nullptr || width <= 0 || height <= 0) return;
    CSurface picture(width, height);
    picture.Update(0, 0, width, height, pixels);
    // The temporary surface may be up to 3 pixels wider and higher than the picture. Only the
    // picture's own area is scaled, so this margin doesn't appear at the edges.
    m_surface->CopyFrom(*picture.GetSurface(), {0, 0, width, height}, {0, 0, m_width, m_height});
}
