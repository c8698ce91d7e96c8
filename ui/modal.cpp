// Modal boxes. The call that opens one returns when the player has answered. Meanwhile the game continues.
#include <utility>

#include "core/service.h"
#include "platform/window.h"
#include "render/texts/text_encoding.h"
#include "replay/replay_mgr.h"
#include "shell/mode_mgr.h"
#include "ui/focus.h"
#include "ui/message_box.h"
#include "ui/mouse.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"

int UIWindowMgr::ErrorMsg(const std::string& text, BoxType type, std::uint32_t autoCloseMs,
                          const std::string& title) {
    // The default title is Korean. In any other code page, its bytes would be unreadable.
    const std::string caption = title == "메시지" && !CanShowKorean() ? "Message" : title;
    if (g_modeMgr.GetCurrent() == nullptr) {
        // No mode is running that could draw a window, so the system shows its own message box.
        const bool asks = type != kBoxOk;
        const bool isYes =
            platform::ShowMessageBox(TextToUtf8(caption), TextToUtf8(text),
                                     asks ? platform::BoxButtons::YesNo : platform::BoxButtons::Ok);
        if (type == kBoxYesNo) return isYes ? kIdYes : kIdNo;
        return isYes ? kIdOk : kIdSecondButton;
    }
    // While a recording is played, nobody answers the questions that its packets ask, so the box closes by
    // itself.
    constexpr std::uint32_t kMomentToRead = 3000;
    if (GetReplayMgr().IsInPlayback() && autoCloseMs == 0) autoCloseMs = kMomentToRead;
    auto box = std::make_unique<UIMessageBoxWnd>(text, type, autoCloseMs, caption);
    box->Create(UIMessageBoxWnd::kWidth, box->GetNeededHeight());
    box->Move((m_screenWidth - box->Width()) / 2, (m_screenHeight - box->Height()) / 2);
    return DoModal(std::move(box));
}

int UIWindowMgr::DoModal(std::unique_ptr<UIWindow> window) {
    if (m_modal != nullptr) return kIdCancel;
    CMode* const mode = g_modeMgr.GetCurrent();
    if (mode == nullptr) return kIdCancel;

    UIWindow* const box = AddWindow(std::move(window), UILayer::Box);
    m_modal = box;
    m_modalAnswer = 0;
    ++m_modalDepth;
    // While the box is open, other windows get no mouse events. They wouldn't notice that the player releases
    // a held mouse button, so their presses end now.
    m_mouse->CancelPresses();
    const UIFocus::Suspended focus = m_focus->SuspendFor(box);

    while (m_modalAnswer == 0 && m_modal == box && mode->IsLooping() && !g_quitRequested) mode->OnUpdate();

    const int answer = m_modalAnswer != 0 ? m_modalAnswer : g_quitRequested ? kIdOk : kIdCancel;
    --m_modalDepth;
    m_modal = nullptr;
    PostDelete(box);
    m_focus->Resume(focus);
    return answer;
}

int UIWindowMgr::DoModalEmailBox() {
    const UIWindowRow* row = FindRow(kEmailAddressWnd);
    return row == nullptr || m_modal != nullptr ? static_cast<int>(kIdCancel) : DoModal(BuildWindow(*row));
}
