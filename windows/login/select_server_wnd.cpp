/*
 * Lists servers and reports the index of the chosen row through a request that the owner of the
 * window supplies. `SetChoiceRequest` also loads the remembered index, so it has to run before
 * `SelectRememberedServer`, which in turn needs the rows from `AddServer`. A click on a button and
 * a double click on a row both arrive in `OnCommand`, which closes the window and asks the login
 * mode to continue.
 */
#include "windows/login/select_server_wnd.h"

#include "core/service.h"
#include "platform/settings.h"
#include "shell/client_info.h"
#include "shell/login_messages.h"
#include "shell/mode_mgr.h"
#include "ui/controls/button.h"
#include "ui/controls/list_box.h"
#include "ui/window_mgr.h"
#include "windows/button_sound.h"
#include "windows/login/ask_to_quit.h"

namespace {

// This button would open the list of recordings, but nothing makes it visible.
constexpr int kIdReplay = 342;

}  // namespace

void UISelectServerWnd::SetChoiceRequest(Request<void, int> chosen, const std::string& valueName) {
    m_chosen = chosen;
    m_valueName = valueName;
    LoadLastChoice();
    // `OnDraw` chooses the title picture by `m_chosen`, so a new request needs a new drawing.
    Invalidate();
}

void UISelectServerWnd::AddServer(const std::string& name, const std::string& balloonText) {
    m_list->AddItem(name, balloonText);
}

void UISelectServerWnd::SelectRememberedServer() { m_list->SelectNearestRow(m_rememberedIndex); }

void UISelectServerWnd::ShowExitButton() {
    m_exitButton->SetShow(true);
    m_cancelButton->SetShow(false);
}

void UISelectServerWnd::OnCreate(int width, int height) {
    m_list = NewChild<UIServerListBox>(12, 22, width - 24, height - 55);
    m_list->SetId(kIdOk);  // A double click on a server has the same effect as the OK button.
    m_list->SetBackColor(Rgb(240, 240, 240));
    AddBarButton(kIdOk, 91, "btn_ok");
    m_cancelButton = AddBarButton(kIdCancel, 46, "btn_cancel");
    m_exitButton = AddBarButton(kIdExit, 46, "login_interface\\btn_exit");
    m_exitButton->SetShow(false);
    AddBitmapButton(this, kIdReplay, 0, 0, "유저인터페이스\\replay_interface\\btn_replay")->SetShow(false);
    m_okId = kIdOk;
}

void UISelectServerWnd::OnDraw() {
    const CBitmapRes* title = nullptr;
    if (m_chosen.number == kLoginReplayZone.number) {
        title = GetUIBitmap("유저인터페이스\\login_interface\\win_selectmap.bmp");
    }
    // This is the fallback for two cases: the request isn't the one for replay zones, or its own
    // title picture wasn't found.
    if (title == nullptr) title = GetUIBitmap("유저인터페이스\\login_interface\\win_service.bmp");
    DrawBitmap(0, 0, title);
    DrawBackground(kTitleHeight);
    DrawButtonBar(2);
}

void UISelectServerWnd::OnCommand(const UICommand& command) {
    switch (command.id) {
        case kIdOk: Choose(); break;
        case kIdCancel:
            g_windowMgr.PostDelete(this);
            Ask(kLoginGoBack);
            break;
        case kIdExit: AskToQuit(this); break;
        case kIdReplay:
            g_windowMgr.PostDelete(this);
            Ask(kLoginListReplays);
            break;
        default: break;
    }
}

void UISelectServerWnd::Choose() {
    // A negative index means that no row is selected. The window then stays open and nothing is
    // saved or sent.
    if (m_list->GetCurSel() < 0) return;
    PlayButtonSound();
    // This must come before `Ask`, because it copies the selected row to `m_rememberedIndex`,
    // which is then sent as the answer.
    SaveLastChoice();
    g_windowMgr.PostDelete(this);
    Ask(m_chosen, m_rememberedIndex);
}

void UISelectServerWnd::LoadLastChoice() {
    const auto saved = platform::UserSettings().GetNumber(g_clientInfo.registryKey, m_valueName);
    // Without a saved choice, `g_serviceType` serves as the index of the row to select.
    m_rememberedIndex = saved ? static_cast<int>(*saved) : g_serviceType;
}

void UISelectServerWnd::SaveLastChoice() {
    m_rememberedIndex = m_list->GetCurSel();
    platform::UserSettings().SetNumber(g_clientInfo.registryKey, m_valueName, m_rememberedIndex);
}
