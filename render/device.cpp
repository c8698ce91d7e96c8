/*
 * Owns the graphics object behind the frame and hands out the renderer and wallpaper surface that
 * go with it. `Create` has to succeed first, because it sets the frame's size and the texture
 * limits that other methods use. Without a graphics object, the methods that clear, show, save or
 * restore the frame do nothing, and `ShowFrame` returns false.
 */
#include "render/device.h"

#include <algorithm>
#include <bit>

#include "platform/graphics.h"
#include "platform/window.h"
#include "render/renderer.h"
#include "render/texel_calibration.h"
#include "render/texture.h"

C3dDevice g_3dDevice;
float g_texelOffsetU = 0.5f;
float g_texelOffsetV = 0.5f;
bool g_mipmapOption = false;

C3dDevice::C3dDevice() = default;
C3dDevice::~C3dDevice() = default;

// On failure the previous graphics object is already gone, but the size and the texture limits
// keep their former values.
bool C3dDevice::Create(platform::Window& window, std::string* error) {
    Release();
    m_graphics = platform::Graphics::Create(window, error);
    if (m_graphics == nullptr) return false;
    m_width = window.Width();
    m_height = window.Height();
    SetTextureLimits(m_graphics->MaxTextureSize(), 0);
    ConnectTextureSource();
    return true;
}

void C3dDevice::Release() { m_graphics.reset(); }

CRenderer* C3dDevice::CreateRenderer() {
    auto* renderer = new CRenderer;
    renderer->SetViewport(m_width, m_height);
    if (m_graphics != nullptr) CalibrateTexels(*m_graphics);
    return renderer;
}

void C3dDevice::DestroyRenderer(CRenderer* renderer) { delete renderer; }

void C3dDevice::Clear(std::uint32_t color) {
    if (m_graphics != nullptr) m_graphics->Clear(color);
}

void C3dDevice::ClearZ() {
    if (m_graphics != nullptr) m_graphics->ClearDepth();
}

bool C3dDevice::ShowFrame(bool wait) {
    if (m_graphics == nullptr) return false;
    m_graphics->PresentFrame(wait);
    return true;
}

void C3dDevice::SkipFrame() {
    if (m_graphics != nullptr) m_graphics->SkipFrame();
}

void C3dDevice::SaveFrame() {
    if (m_graphics != nullptr) m_graphics->SaveFrame();
}

void C3dDevice::RestoreFrame() {
    if (m_graphics != nullptr) m_graphics->RestoreFrame();
}

std::unique_ptr<CSurface> C3dDevice::CreateWallpaperSurface(int width, int height) {
    if (width <= m_maxTextureSize && height <= m_maxTextureSize)
        return std::make_unique<CTexture>(width, height, CTexture::kScreen, false);
    return std::make_unique<CSurfaceWallpaper>(m_width, m_height);
}

// Rounds each side up to a power of two, then enlarges the shorter side if the ratio is too great.
// With a limit of 4096, 300 x 20 becomes 512 x 32. A greatest ratio of 8 then raises the height to
// 512 / 8 = 64.
void C3dDevice::AdjustTextureSize(int& width, int& height) const {
    const auto adjust = [this](int side) {
        const auto asked = static_cast<unsigned>(std::clamp(side, 1, m_maxTextureSize));
        // The limit itself need not be a power of two. With 3000, a side of 2500 rounds up to 4096
        // and is cut to 3000.
        return std::min(static_cast<int>(std::bit_ceil(asked)), m_maxTextureSize);
    };
    width = adjust(width);
    height = adjust(height);
    if (m_maxTextureAspect == 0) return;
    if (width / height > m_maxTextureAspect) height = width / m_maxTextureAspect;
    if (height / width > m_maxTextureAspect) width = height / m_maxTextureAspect;
}

void C3dDevice::SetTextureLimits(int maxSize, int maxAspect) {
    m_maxTextureSize = maxSize;
    m_maxTextureAspect = maxAspect;
}
