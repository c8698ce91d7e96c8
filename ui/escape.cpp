// The Escape key. It closes the window that was opened last, in the way in which the player would close it.
#include <ranges>

#include "replay/replay_mgr.h"
#include "shell/mode_mgr.h"
#include "ui/chat.h"
#include "ui/controls/button.h"
#include "ui/frame_window.h"
#include "ui/keys.h"
#include "ui/presses.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"

namespace {

UIButton* FindButton(const UIWindow& window, int id) {
    for (const auto& child : window.Children()) {
        auto* const button = dynamic_cast<UIButton*>(child.get());
        if (button != nullptr && button->Id() == id && button->IsShown() && !button->IsDisabled())
            return button;
    }
    return nullptr;
}

// Clicks the window's own close or cancel button if there is one, because this may have to send something to
// the server. Otherwise just closes the window. Returns false if the window has to stay open.
bool TryClose(UIWindow& window) {
    for (const int id : {kIdClose, kIdCancel}) {
        UIButton* const button = FindButton(window, id);
        if (button == nullptr) continue;
        window.OnCommand({.id = id, .control = button});
        return true;
    }
    if (window.HasTrait(kAwaitsAnswer)) return false;
    g_windowMgr.PostDelete(&window);
    return true;
}

bool CloseLastWindow() {
    for (UIWindow* const window : std::views::reverse(g_windowMgr.ListByOpeningTime())) {
        const auto* const frame = dynamic_cast<const UIFrameWnd*>(window);
        if (frame == nullptr || !frame->ShouldDoHitTest()) continue;
        // The book window is hidden while the book is read aloud, and Escape ends the reading.
        if (!frame->IsShown() && frame->Id() != kBookWnd) continue;
        if (UIPresses::IsUnread(*frame) || (frame->IsOpenedByMessage() && UIPresses::IsJustOpened(*frame)))
            continue;
        // While a recording is played, the viewer can't answer in place of the recorded player.
        if (GetReplayMgr().IsInPlayback() && window->HasTrait(kIsRecorded)) continue;
        if (frame->CancelId() != kIdNone) {
            window->OnKeyCommand(UIKey::Escape);
            return true;
        }
        // Windows of the login have their own buttons for going back.
        if (!g_modeMgr.HasGameMode() || window->HasTrait(kIgnoresEscape)) continue;
        if (TryClose(*window)) return true;
    }
    return false;
}

}  // namespace

void UIKeys::OnEscape() {
    if (UIWindow* const box = g_windowMgr.GetModal()) return box->OnKeyCommand(UIKey::Escape);
    for (const int id : {kMenuWnd, kComboBoxWnd}) {
        if (g_windowMgr.DeleteWindow(id)) return;
    }
    if (GetChat().HideFocusedInput()) return;
    if (!CloseLastWindow() && g_modeMgr.HasGameMode()) g_windowMgr.MakeWindow(kEscOptionWnd);
}
