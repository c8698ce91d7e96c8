/*
 * Shows a text in a horizontally centred balloon and removes it after a fixed time. Show creates
 * the balloon if there is none, otherwise reuses it, and restarts the time that Process checks.
 */
#include "gamemode/notice_banner.h"

#include "platform/clock.h"
#include "render/renderer.h"
#include "ui/window_mgr.h"

namespace {
constexpr std::uint32_t kStay = 20000;  // milliseconds
constexpr int kLineWidth = 72;          // bytes
constexpr int kTop = 51;
}  // namespace

void NoticeBanner::Show(const std::string& text, std::uint32_t color) {
    m_time = timeGetTime();
    if (m_balloon == nullptr) {
        auto balloon = std::make_unique<UITransBalloonText>();
        balloon->Create(8, 8);
        m_balloon = g_windowMgr.AddWindowBottom(std::move(balloon));
    }
    m_balloon->SetText(text, kLineWidth);
    m_balloon->SetTextColor(color);
    m_balloon->Move((g_renderer->GetWidth() - m_balloon->Width()) / 2, kTop);
}

void NoticeBanner::Process() {
    if (m_balloon != nullptr && timeGetTime() - m_time > kStay) Clear();
}

void NoticeBanner::Clear() {
    g_windowMgr.PostDelete(m_balloon);
    // With the reference reset, the next Show creates a new balloon instead of using the deleted
    // one.
    m_balloon = {};
}
