// The 3D device, which holds the frame that everything is drawn into. Also settings that all textures share.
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

    // The frame gets the window's size. Returns false, and the reason in `error`, if the machine has no
    // suitable device.
    bool Create(platform::Window& window, std::string* error = nullptr);
    void Release();

    // Returns a renderer for frames of `GetWidth()` by `GetHeight()` pixels. The caller stores it in
    // `g_renderer`.
    CRenderer* CreateRenderer();
    static void DestroyRenderer(CRenderer* renderer);

    int GetWidth() const { return m_width; }
    int GetHeight() const { return m_height; }
    platform::Graphics* GetGraphics() const { return m_graphics.get(); }  // Null before `Create`.

    void Clear(std::uint32_t color);  // Clears the frame to an ARGB colour, and also the depths.
    void ClearZ();
    // With `wait`, waits for the display's next refresh. Returns false if there is no device.
    bool ShowFrame(bool wait);
    void SkipFrame();  // Keeps the last frame on the screen, and waits as long as a new one would take.
    void SaveFrame();
    void RestoreFrame();

    // Returns a texture of this size if the device allows one that large, otherwise a plain surface of the
    // frame's size.
    std::unique_ptr<CSurface> CreateWallpaperSurface(int width, int height);

    void AdjustTextureSize(int& width, int& height) const;
    void SetTextureLimits(int maxSize, int maxAspect);

private:
    std::unique_ptr<platform::Graphics> m_graphics;
    int m_width = 0, m_height = 0;
    int m_maxTextureSize = 4096;
    int m_maxTextureAspect = 0;  // The greatest ratio of a texture's sides. 0 allows any.
};

extern C3dDevice g_3dDevice;

// An offset in texels, from 0 to 1. Everything that is drawn in 2D is shifted by it, so that texels lie
// exactly on pixels. See `CalibrateTexels`.
extern float g_texelOffsetU, g_texelOffsetV;
// Whether new textures get mip levels: smaller versions that are blended into one another at a distance. Call
// `CTexMgr::ReloadAll` to change the existing textures, too.
extern bool g_mipmapOption;
