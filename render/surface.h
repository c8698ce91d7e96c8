// Pictures that can be drawn into and put on the screen.
#pragma once

#include <cstdint>
#include <memory>

#include "platform/graphics.h"

// A plain surface: copied straight onto the picture, its magenta left out. It may be larger than a texture.
class CSurface {
public:
    CSurface(int width, int height);  // rounded up to multiples of 4
    virtual ~CSurface();
    CSurface(const CSurface&) = delete;
    CSurface& operator=(const CSurface&) = delete;

    int GetWidth() const { return m_width; }
    int GetHeight() const { return m_height; }
    // Null when it could not be made; such a surface draws nothing and ignores what is written.
    platform::Texture* GetSurface() const { return m_surface.get(); }

    // Writes ARGB pixels, the top row first; `pitch` is in pixels, 0 for rows of `width`.
    virtual void Update(int x, int y, int width, int height, const std::uint32_t* pixels,
                        bool colorKey = false, int pitch = 0);
    void ClearSurface(const platform::Rect* rect, std::uint32_t argb);  // null: the whole surface
    virtual void DrawSurface(int x, int y, int width, int height, std::uint32_t color = 0xffffffff);
    virtual void DrawSurfaceAt(int x, int y, int width, int height);

protected:
    CSurface() = default;
    int m_width = 1, m_height = 1;
    std::unique_ptr<platform::Texture> m_surface;
};

// A background picture of the screen's size, whatever the size of what is put into it.
class CSurfaceWallpaper : public CSurface {
public:
    using CSurface::CSurface;
    void Update(int x, int y, int width, int height, const std::uint32_t* pixels, bool colorKey = false,
                int pitch = 0) override;
};
