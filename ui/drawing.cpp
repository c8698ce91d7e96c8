// Draws all windows in each frame, and redraws windows that have changed.
#include <algorithm>

#include "core/bitmap_res.h"
#include "render/device.h"
#include "render/surface.h"
#include "ui/window_mgr.h"

void UIWindowMgr::Render() {
    // The pointers in this list stay valid. Windows that are closed during the loop are only deleted in the
    // next `ProcessInput`.
    const std::vector<UIWindow*> windows = ListByDepth();
    for (UIWindow* window : windows) window->Process();
    for (UIWindow* window : windows) {
        if (IsAlive(window)) window->Render(0, 0);
    }
}

void UIWindowMgr::SetWallPaper(const CBitmapRes* bitmap) {
    m_wallPaper.reset();
    if (bitmap == nullptr || bitmap->GetWidth() <= 0 || bitmap->GetHeight() <= 0) return;
    m_wallPaperWidth = bitmap->GetWidth();
    m_wallPaperHeight = bitmap->GetHeight();
    m_wallPaper = g_3dDevice.CreateWallpaperSurface(m_wallPaperWidth, m_wallPaperHeight);
    m_wallPaper->Update(0, 0, m_wallPaperWidth, m_wallPaperHeight, bitmap->m_pixels.data());
}

void UIWindowMgr::DrawWallPaper() {
    if (m_wallPaper == nullptr) return;
    m_wallPaper->DrawSurface((m_screenWidth - m_wallPaperWidth) / 2, (m_screenHeight - m_wallPaperHeight) / 2,
                             m_wallPaperWidth, m_wallPaperHeight);
}

void UIWindowMgr::InvalidateAllWindows() {
    for (const auto& window : m_windows) window->InvalidateAll();
}

void UIWindowMgr::AddUniqueToList(UIWindow* window) {
    if (std::ranges::find(m_waitingForName, window) == m_waitingForName.end())
        m_waitingForName.push_back(window);
}

void UIWindowMgr::InvalidateQueued() {
    // Windows that still wait for a character's name add themselves to the list again when they are drawn.
    for (UIWindow* window : m_waitingForName) window->Invalidate();
    m_waitingForName.clear();
}
