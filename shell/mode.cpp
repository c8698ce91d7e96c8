#include "shell/mode.h"

#include <algorithm>
#include <utility>

#include "core/act_res.h"
#include "core/bitmap_res.h"
#include "core/res_mgr.h"
#include "core/service.h"
#include "core/spr_res.h"
#include "platform/clock.h"
#include "platform/files.h"
#include "platform/window.h"
#include "render/draw2d.h"
#include "render/mouse.h"
#include "render/renderer.h"
#include "render/sound_mgr.h"
#include "render/texts/file_names.h"
#include "render/texts/format_text.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "shell/mode_mgr.h"
#include "shell/music_fade.h"

namespace {

constexpr std::uint32_t kFadeTime = 255;  // In milliseconds. The alpha changes by 1 per millisecond.
// The depth at which the black fade is drawn. It covers everything else on the screen.
constexpr float kFadeDepth = 0.1f;
constexpr float kCursorTick = 24;  // The unit for the delays of the cursor's animations, in milliseconds.
constexpr TextColor kNoticeColor = Rgb(255, 255, 0);

// After `FadeOut`, the screen stays black until the next frame is drawn, by this mode or the next one. Then
// the screen fades in.
enum class Fade { None, Black, In } g_fade = Fade::None;
std::uint32_t g_fadeStart = 0;

class NoWindows : public ModeWindows {
public:
    bool IsModalOpen() const override { return false; }
    void ShowBalloonText(const std::string&, int, int, TextColor) override {}
    void HideBalloonText() override {}
    void UpdateBalloonText() override {}
    void AddChatLine(const std::string&, TextColor) override {}
} g_noWindows;
ModeWindows* g_windows = &g_noWindows;

void DrawBlack(std::uint32_t alpha) {
    const ScreenRect screen{0, 0, static_cast<float>(g_renderer->GetWidth()),
                            static_cast<float>(g_renderer->GetHeight())};
    DrawQuad2D(screen, 0, kFadeDepth, alpha << 24, nullptr);
}

void Quit(CMode&) {
    if (g_serviceType == kService11) platform::OpenWebPage(g_clientInfo.quitWeb);
    g_modeMgr.Quit();
}

// Returns the first file name that doesn't exist yet.
std::string FindUnusedScreenShotName(const std::string& text, const char* extension) {
    for (int number = 0; number < 1000; ++number) {
        std::string name = "ScreenShot\\" + text + FormatText("screen%03d", number) + extension;
        if (!platform::FileOrFolderExists(name)) return name;
    }
    return {};
}

// Saves a JPEG if possible, otherwise a bitmap. Returns the file's name, or an empty string if neither could
// be written.
std::string SaveScreenShot(const std::string& text) {
    if (g_renderer == nullptr || !platform::CreateFolder("ScreenShot")) return {};
    const auto* logo = GetResMgr()->GetIfExists<CBitmapRes>("scr_logo.bmp");
    std::string name = FindUnusedScreenShotName(text, ".jpg");
    if (!name.empty() && g_renderer->SaveScreenshotJpeg(name, logo)) return name;
    name = FindUnusedScreenShotName(text, ".bmp");
    return !name.empty() && g_renderer->SaveScreenshotBmp(name, logo) ? name : std::string();
}

}  // namespace

void SetModeWindows(ModeWindows* windows) { g_windows = windows == nullptr ? &g_noWindows : windows; }

void CMode::ApplyPendingState() {
    if (m_nextState == -1 || g_windows->IsModalOpen()) return;
    m_state = m_nextState;
    m_framesInState = 0;
    m_nextState = -1;
    OnChangeState(m_state);
}

std::span<const std::uint8_t> CMode::TakeNextPacket(PacketBuffer& buffer) {
    int length = 0;
    if (!m_loop || !GetConnection()->RecvPacket(buffer.data(), &length)) return {};
    return {buffer.data(), static_cast<std::size_t>(length)};
}

int CMode::Run() {
    while (m_loop && !g_quitRequested) {
        ApplyPendingState();
        g_soundMgr.UpdateSoundDevice();
        OnUpdate();
        ++m_framesInState;
    }
    return 1;
}

void CMode::Answer(RequestCall& call) {
    static constexpr RequestRow<CMode> kRequests[] = {
        On<kModeQuit, Quit>,
        On<kModeScreenShot, &CMode::RequestScreenShot>,
    };
    AnswerFromTable<CMode>(kRequests, *this, call);
}

void CMode::RequestScreenShot(const std::string& text) {
    m_screenShotText = ToFileName(text);
    m_screenShotRequested = true;
}

void CMode::FadeOut() {
    if (std::exchange(g_fade, Fade::Black) == Fade::Black) return;  // The screen is still black.
    FadeMusicOut();
    if (g_renderer == nullptr || !g_isWindowVisible) return;
    g_renderer->SaveFrame();
    const std::uint32_t start = timeGetTime();
    // Each frame is darker than the last one, even if the clock stands still. The last frame is black and
    // stays on the screen.
    constexpr std::uint32_t kStep = 16;  // The least change of the alpha from one frame to the next.
    for (std::uint32_t alpha = 0;;
         alpha = std::min(kFadeTime, std::max(alpha + kStep, timeGetTime() - start))) {
        g_renderer->RestoreFrame();
        DrawBlack(alpha);
        if (!g_renderer->DrawScene()) break;
        g_renderer->ShowFrame(true);
        if (alpha == kFadeTime) break;
    }
}

void CMode::UpdateFade() {
    if (g_fade == Fade::None) return;
    if (g_fade == Fade::Black) {
        g_fade = Fade::In;
        g_fadeStart = timeGetTime();
        FadeMusicIn(g_session.m_options.musicVolume);
    }
    const std::uint32_t passed = timeGetTime() - g_fadeStart;
    if (passed < kFadeTime)
        DrawBlack(kFadeTime - passed);
    else
        g_fade = Fade::None;
}

void CMode::SetCursorAction(int action) {
    if (action == m_cursorAction) return;
    m_cursorAction = action;
    m_cursorStart = timeGetTime();
}

void CMode::DrawCursor() {
    const auto* act = GetResMgr()->Get<CActRes>("cursors.act");
    const auto* spr = GetResMgr()->Get<CSprRes>("cursors.spr");
    if (act == nullptr || spr == nullptr) return;
    const float delay = act->GetDelay(m_cursorAction) * kCursorTick;
    const std::uint32_t step = delay < 1 ? 1 : static_cast<std::uint32_t>(delay);
    const auto motions = static_cast<std::uint32_t>(act->GetMotionCount(m_cursorAction));
    const int motion = static_cast<int>((timeGetTime() - m_cursorStart) / step % motions);
    DrawActFrame(static_cast<float>(g_mouse.X() + m_cursorCenterX),
                 static_cast<float>(g_mouse.Y() + m_cursorCenterY), act, spr, m_cursorAction, motion);
}

void CMode::TakeScreenShot() {
    if (!m_screenShotRequested) return;
    m_screenShotRequested = false;
    const std::string name = FileNameToText(SaveScreenShot(std::exchange(m_screenShotText, {})));
    g_windows->AddChatLine(name.empty() ? "The screenshot could not be saved." : name + " saved.",
                           kNoticeColor);
}

void CMode::ShowBalloonText(const std::string& text, int x, int y, TextColor color) {
    g_windows->ShowBalloonText(text, x, y, color);
}

void CMode::HideBalloonText() { g_windows->HideBalloonText(); }

void CMode::UpdateBalloonText() { g_windows->UpdateBalloonText(); }
