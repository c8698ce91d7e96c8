#include <cstdlib>
#include <memory>
#include <optional>

#include "client/client.h"
#include "client/window_icon.h"
#include "core/error_msg.h"
#include "platform/settings.h"
#include "platform/window.h"
#include "render/device.h"
#include "render/mouse.h"
#include "replay/replay_file_list.h"
#include "replay/replay_mgr.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/intro_movie.h"
#include "shell/mode_mgr.h"
#include "ui/keys.h"
#include "ui/window_mgr.h"

namespace {

constexpr char kTitle[] = "Vexholme";

std::unique_ptr<platform::Window> g_window;

void SetAppActive(bool active) {
    g_appActive = active;
    g_mouse.SetAcquired(active);
    if (active && g_window->IsFullScreen()) g_deviceLost = true;
}

void MainWndProc(const platform::Event& event) {
    using Type = platform::Event::Type;
    if (CIntroMovie::OnEvent(event)) return;
    g_mouse.OnEvent(event);
    switch (event.type) {
        case Type::Close: g_quitRequested = true; break;
        case Type::Activate: SetAppActive(true); break;
        case Type::Deactivate:
            g_windowMgr.Keys().OnEvent(event);
            SetAppActive(false);
            break;
        case Type::Expose: g_3dDevice.ShowFrame(false); break;
        default: g_windowMgr.Keys().OnEvent(event); break;
    }
}

std::optional<platform::Point> GetSavedPosition() {
    if (g_session.m_options.windowX == kNoWindowPosition && g_session.m_options.windowY == kNoWindowPosition)
        return std::nullopt;
    return platform::Point{g_session.m_options.windowX, g_session.m_options.windowY};
}

// Handles the window's events. Stops after each press or release of a mouse button, because the game reads
// the mouse only once per frame. The later events wait for the next call. For example, when the player clicks
// a text box and types, the text goes into this box even if a frame takes long.
void PollWindowEvents() {
    using Type = platform::Event::Type;
    for (platform::Event event; g_window != nullptr && g_window->Poll(event);) {
        MainWndProc(event);
        if (event.type == Type::MouseDown || event.type == Type::MouseUp) break;
    }
    g_isWindowVisible = g_window == nullptr || g_window->IsVisible();
    platform::UserSettings().SaveWhenDue();
}

// Runs when the program exits while its window is still open. This happens when the display server has
// crashed, because its client library then calls `exit`. Closing the window normally would hang forever. So
// this function ends the recording, saves the options and settings, and exits at once.
void ExitAfterDisplayLoss() {
    if (g_window == nullptr) return;
    GetReplayFileList().EndRecording();
    g_session.m_options.Save();
    platform::UserSettings().Save();
    std::_Exit(1);
}

}  // namespace

bool CreateMainWindow(int width, int height, bool isFullScreen) {
    std::string error;
    g_window = platform::Window::Create(kTitle, width, height, isFullScreen, &error, GetSavedPosition());
    if (g_window == nullptr) {
        ErrorMsg(error, "ERROR");
        return false;
    }
    // Creates the two objects that `ExitAfterDisplayLoss` uses. If they were created after the call of
    // `atexit`, they would be destroyed before `ExitAfterDisplayLoss` runs.
    GetReplayFileList();
    GetReplayMgr();
    static const bool isReady = std::atexit(ExitAfterDisplayLoss) == 0;
    static_cast<void>(isReady);
    g_window->SetIcon(DrawWindowIcon(), kWindowIconSize);
    g_window->ShowSystemCursor(false);
    SetMessagePump(PollWindowEvents);
    return true;
}

void SaveMainWindowPosition() {
    if (g_window == nullptr || g_window->IsFullScreen()) return;
    const platform::Point place = g_window->GetPosition();
    g_session.m_options.windowX = place.x;
    g_session.m_options.windowY = place.y;
}

void DestroyMainWindow() {
    SetMessagePump(nullptr);
    g_window.reset();
}

platform::Window* GetMainWindow() { return g_window.get(); }
