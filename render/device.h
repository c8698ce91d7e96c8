// The 3D device: the picture that everything is drawn into, and what all drawing assumes of it.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

class CRenderer;
class CSurface;

namespace platform {
class Graphics;
class Window;
}  // namespace platform

class C3dDevice {
public:
    C3dDevice();
    ~C3dDevice();

    // The picture takes the window's size. False, with the reason, when the machine has no fitting device.
    bool Create(platform::Window& window, std::string* error = nullptr);
    void Release();

    // Also sets `g_renderer`'s lens to the picture. The caller stores the result as `g_renderer`.
    CRenderer* CreateRenderer();
    static void DestroyRenderer(CRenderer* renderer);

    int GetWidth() const { return m_width; }
    int GetHeight() const { return m_height; }
    platform::Graphics* GetGraphics() const { return m_graphics.get(); }  // null before `Create`

    void Clear(std::uint32_t color);  // ARGB; and the depths
    void ClearZ();
    bool ShowFrame(bool wait);  // false without a device; `wait` for the display's next picture
    void SkipFrame();           // the picture stays; waits as long as another one would take
    void SaveFrame();
    void RestoreFrame();

    // A texture where one can be that large, else a surface of the picture's size.
    std::unique_ptr<CSurface> CreateWallpaperSurface(int width, int height);

    void AdjustTextureSize(int& width, int& height) const;
    void SetTextureLimits(int maxSize, int maxAspect);

private:
    std::unique_ptr<platform::Graphics> m_graphics;
    int m_width = 0, m_height = 0;
    int m_maxTextureSize = 4096;
    int m_maxTextureAspect = 0;  // 0: any
};

extern C3dDevice g_3dDevice;

// Added to texture coordinates so that texels meet pixels.
extern float g_texelOffsetU, g_texelOffsetV;
// Textures get smaller levels, which are blended into one another. Counts for textures made afterwards.
extern bool g_mipmapOption;
