// The renderer's functions for the frame as a whole: clearing it, reading and changing its pixels, and
// showing it.
#include "render/device.h"
#include "render/renderer.h"

void CRenderer::Clear(bool withColor) {
    if (withColor)
        g_3dDevice.Clear(0xff000000);
    else
        g_3dDevice.ClearZ();
}

void CRenderer::ClearToBackground() { g_3dDevice.Clear(m_backgroundColor); }

bool CRenderer::LockBackBuffer() {
    platform::Graphics* graphics = g_3dDevice.GetGraphics();
    if (graphics == nullptr) return false;
    graphics->WaitForGpu();
    m_backBuffer.clear();
    return true;
}

std::uint32_t* CRenderer::GetBackBufferPixels() {
    if (m_backBuffer.empty()) g_3dDevice.GetGraphics()->ReadPixels(m_backBuffer);
    return m_backBuffer.data();
}

void CRenderer::UnlockBackBuffer(bool changed) {
    if (changed) g_3dDevice.GetGraphics()->WritePixels(m_backBuffer);
}

void CRenderer::ShowFrame(bool wait) {
    ++m_frameCount;
    // Waits until the frame is drawn, so that frames don't queue up ahead of what the player sees.
    if (LockBackBuffer()) UnlockBackBuffer();
    if (!g_3dDevice.ShowFrame(wait)) g_3dDevice.RestoreFrame();
}

void CRenderer::SaveFrame() { g_3dDevice.SaveFrame(); }
void CRenderer::RestoreFrame() { g_3dDevice.RestoreFrame(); }
