// Images that can be drawn into and shown on the screen.
#pragma once

#include <cstdint>
#include <memory>

#include "platform/graphics.h"

// A plain surface, which is copied directly into the frame. It may be larger than the largest texture.
// `DrawSurface` leaves out its magenta pixels.
class CSurface {
public:
    CSurface(int width, int height);  // Rounds the size up to multiples of 4.
    virtual ~CSurface();
    CSurface(const CSurface&) = delete;
    CSurface& operator=(const CSurface&) = delete;

    int GetWidth() const { return m_width; }
    int GetHeight() const { return m_height; }
    // Returns null if the surface could not be created. Then all other functions do nothing.
    platform::Texture* GetSurface() const { return m_surface.get(); }

    // Writes ARGB pixels, the top row first. `pitch` is the distance from one row to the next in pixels,
    // where 0 means `width`.
    virtual void Update(int x, int y, int width, int height, const std::uint32_t* pixels,
                        bool colorKey = false, int pitch = 0);
    // Fills the whole surface if `rect` is null.
    void ClearSurface(const platform::Rect* rect, std::uint32_t argb);
    virtual void DrawSurface(int x, int y, int width, int height, std::uint32_t color = 0xffffffff);
    virtual void DrawSurfaceAt(int x, int y, int width, int height);

protected:
    CSurface() = default;
    int m_width = 1, m_height = 1;
    std::unique_ptr<platform::Texture> m_surface;
};

// A background of the screen's size. Images are scaled to that size when they are put into it.
class CSurfaceWallpaper : public CSurface {
public:
    using CSurface::CSurface;
    void Update(int x, int y, int width, int height, const std::uint32_t* pixels, bool colorKey = false,
                int pitch = 0) override;
};
