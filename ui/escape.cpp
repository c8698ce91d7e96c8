// The Escape key: it closes the window opened last, as the player would.
#include "replay/replay_mgr.h"
#include "shell/mode_mgr.h"
#include "ui/chat.h"
#include "ui/controls/button.h"
#include "ui/frame_window.h"
#include "ui/window_mgr.h"

namespace {

UIButton* FindButton(const UIWindow& window, int id) {
    for (const auto& child : window.Children()) {
        auto* const button = dynamic_cast<UIButton*>(child.get());
        if (button != nullptr && button->Id() == id && button->IsShown() && button->IsInsideParent() &&
            !button->IsDisabled())
            return button;
    }
    return nullptr;
}

}  // namespace

void UIWindowMgr::OnEscapeKey() {
    if (m_modal != nullptr) {
        m_modal->OnKeyCommand(UIKey::Escape);
        return;
    }
    for (const int id : {kMenuWnd, kComboBoxWnd}) {
        if (DeleteWindow(id)) return;
    }
    if (GetChat().LeaveInput()) return;
    if (!CloseLastWindow() && g_modeMgr.HasGameMode()) MakeWindow(kEscOptionWnd);
}

bool UIWindowMgr::CloseLastWindow() {
    for (auto opened = m_opened.rbegin(); opened != m_opened.rend(); ++opened) {
        UIWindow* const window = *opened;
        const auto* const frame = dynamic_cast<const UIFrameWnd*>(window);
        if (frame == nullptr || !frame->IsShown() || !frame->ShouldDoHitTest()) continue;
        // Whoever watches doesn't answer for the recorded player.
        if (GetReplayMgr().IsPlaying() && window->HasTrait(kIsRecorded)) continue;
        if (frame->CancelId() != kIdNone) {
            window->OnKeyCommand(UIKey::Escape);
            return true;
        }
        // The windows of the login have buttons for the way back.
        if (!g_modeMgr.HasGameMode() || window->HasTrait(kIgnoresEscape)) continue;
        if (Leave(*window)) return true;
    }
    return false;
}

// Presses the window's own close or cancel button, where it shows one: the server may have to hear of it.
// False: the window stays.
bool UIWindowMgr::Leave(UIWindow& window) {
    for (const int id : {kIdClose, kIdCancel}) {
        UIButton* const button = FindButton(window, id);
        if (button == nullptr) continue;
        window.OnCommand({id, button->Param(), button});
        return true;
    }
    if (window.HasTrait(kAwaitsAnswer)) return false;
    PostDelete(&window);
    return true;
}
