/*
 * Shows notices in a single balloon window that later notices reuse. Both versions of `Show` go
 * through `Prepare`, which restarts the time and creates the window if there is none, and
 * `Process` clears the balloon when that time is over. `m_isReminder` tells what kind of text is
 * shown: a reminder may replace a reminder, but not another notice.
 */
#include "gamemode/hud/notice_banner.h"

#include <algorithm>
#include <utility>

#include "platform/clock.h"
#include "render/renderer.h"
#include "ui/window_mgr.h"

namespace {
constexpr std::uint32_t kShowTime = 20000;          // In milliseconds.
constexpr int kLineWidth = 72;                      // In bytes.
constexpr int kMinTextSize = 8, kMaxTextSize = 48;  // Other sizes in packets are clamped to these.
}  // namespace

UITransBalloonText& NoticeBanner::Prepare() {
    m_time = timeGetTime();
    m_isReminder = false;
    if (m_balloon == nullptr) {
        auto balloon = std::make_unique<UITransBalloonText>();
        balloon->Create(8, 8);
        m_balloon = g_windowMgr.AddWindow(std::move(balloon), UILayer::Signs);
    }
    return *m_balloon.Get();
}

void NoticeBanner::Place() const {
    constexpr int kTop = 51;
    m_balloon->Move((g_renderer->GetWidth() - m_balloon->Width()) / 2, kTop);
}

void NoticeBanner::Show(const std::string& text, TextColor color, int textSize) {
    UITransBalloonText& balloon = Prepare();
    balloon.SetTextSize(std::clamp(textSize, kMinTextSize, kMaxTextSize));
    balloon.SetText(text, kLineWidth);
    balloon.SetTextColor(color);
    Place();
}

void NoticeBanner::Show(std::span<const std::string> lines, TextColor color) {
    // This call resets the time, the text size and the flag. The lines then change the balloon's
    // content, so it is centred again at the end with its new width.
    Show(std::string(), color);
    bool isFirst = true;
    for (const std::string& line : lines) {
        if (std::exchange(isFirst, false))
            m_balloon->SetColoredText(line, color);
        else
            m_balloon->AddColoredText(line, color);
    }
    Place();
}

void NoticeBanner::ShowReminder(const std::string& text) {
    if (m_balloon != nullptr && !m_isReminder) return;
    Show(text);
    // Set this after `Show`, because `Prepare` resets it to false.
    m_isReminder = true;
}

void NoticeBanner::Process() {
    // The unsigned difference stays right when the clock wraps around: from 0xfffffff0 to 0x10 it
    // is 0x20, or 32 ms.
    if (m_balloon != nullptr && timeGetTime() - m_time > kShowTime) Clear();
}

void NoticeBanner::Clear() {
    g_windowMgr.PostDelete(m_balloon);
    // The reference is dropped at once, so that the next notice creates a new balloon instead of
    // writing to the old one.
    m_balloon = {};
}
