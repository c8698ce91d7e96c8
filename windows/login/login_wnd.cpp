/*
 * Runs the login window: it takes the account name and password, hands them to the current mode
 * and closes. `OnCreate` builds the controls, restores the saved name and then places the focus,
 * in that order, since each step uses the one before. `OnCommand` receives the buttons and the
 * check box and passes them to the methods below. `m_savesAccount` links the check box with the
 * settings and decides whether the name is written to disk or erased.
 */
#include "windows/login/login_wnd.h"

#include <algorithm>
#include <string>

#include "core/service.h"
#include "platform/settings.h"
#include "platform/window.h"
#include "render/texts/msg_strings.h"
#include "shell/client_info.h"
#include "shell/intro_movie.h"
#include "shell/login_messages.h"
#include "shell/mode_mgr.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/window_mgr.h"
#include "windows/button_sound.h"
#include "windows/login/ask_to_quit.h"

namespace {

constexpr int kMinInputLength = 4;
constexpr int kMaxAccountLength = 50;
constexpr int kMaxPasswordLength = 24;

constexpr char kAccountSetting[] = "ID";
constexpr char kSavesSetting[] = "CHECKSAVE";
constexpr char kUnusedSetting[] = "BITWISE";  // Always written as 1, but never read.

// Returns whether players can open the registration page from the login window. This depends on the regional
// edition of the game.
bool HasRegistrationPage() {
    constexpr int kServices[] = {kKoreanService, kChineseService, kEuropeanService,
                                 kService11,     kService13,      kRussianService};
    // In editions that aren't in the list, `AddButtons` leaves out both the registration button
    // and the intro button.
    return std::ranges::find(kServices, g_serviceType) != std::end(kServices);
}

std::string Picture(const std::string& name) { return "유저인터페이스\\login_interface\\" + name; }

}  // namespace

// --- Controls and drawing

void UILoginWnd::OnCreate(int, int) {
    AddButtons();
    m_passwordEdit = NewChild<UIEditCtrl>(92, 62, 100, 16);
    m_passwordEdit->SetMaxLength(kMaxPasswordLength);
    m_passwordEdit->SetMaskChar('*');
    m_accountEdit = NewChild<UIEditCtrl>(92, 30, 100, 16);
    m_accountEdit->SetMaxLength(kMaxAccountLength);
    for (UIEditCtrl* edit : {m_passwordEdit, m_accountEdit}) edit->SetBackColor(Rgb(242, 242, 242));

    // Needs the account box, which it fills. It must also run before the check box and the focus
    // are set, because both depend on what was loaded.
    LoadAccountSettings();
    auto* save = NewChild<UICheckBox>(232, 33, 44, 12);
    save->SetBitmaps(Picture("chk_saveon.bmp"), Picture("chk_saveoff.bmp"));
    save->SetCheckState(m_savesAccount);
    TakeFocus();
}

void UILoginWnd::AddButtons() {
    AddBarButton(kIdConnect, 91, "login_interface\\btn_connect");
    m_exitButton = AddBarButton(kIdExit, 46, "login_interface\\btn_exit");
    // Has the same position as the exit button, so only one of them may be visible.
    // `ShowCancelButton` swaps them.
    m_cancelButton = AddBarButton(kIdCancel, 46, "btn_cancel");
    m_cancelButton->SetShow(false);
    if (HasRegistrationPage()) {
        AddBarButton(kIdRequest, 276, "login_interface\\btn_request", MsgStr(kTextCreateAccount));
        // The intro button appears only if the edition has a registration page and the movie
        // exists.
        if (CIntroMovie::Exists()) AddBarButton(kIdIntro, 143, "login_interface\\btn_intro");
    }
    m_okId = kIdConnect;
}

void UILoginWnd::TakeFocus() {
    // With a name already filled in, only the password is left to type, so the focus goes there.
    g_windowMgr.Focus().Set(m_accountEdit->GetTextLength() > 0 ? m_passwordEdit : m_accountEdit);
}

void UILoginWnd::OnDraw() { DrawBitmap(0, 0, Picture("win_login.bmp")); }

// --- Commands

void UILoginWnd::SetAccount(const std::string& name) {
    m_accountEdit->SetText(name);
    TakeFocus();
}

void UILoginWnd::ShowCancelButton() {
    m_cancelButton->SetShow(true);
    m_exitButton->SetShow(false);
}

void UILoginWnd::OnCommand(const UICommand& command) {
    switch (command.id) {
        case kIdConnect: Connect(); break;
        case kIdCancel: Ask(kLoginContinueToServers); break;
        case kIdCheckBox:
            // Set before saving, because `SaveAccountSettings` reads this field and not the check
            // box.
            m_savesAccount = command.value != 0;
            SaveAccountSettings();
            break;
        case kIdExit:
            // Saved before the question, so the settings are written even if the player decides to
            // stay.
            SaveAccountSettings();
            AskToQuit(this);
            break;
        case kIdRequest: OpenRegistrationPageAndQuit(); break;
        case kIdIntro: CIntroMovie::Play(false); break;
        default: break;
    }
}

void UILoginWnd::Connect() {
    PlayButtonSound();
    const std::string account = m_accountEdit->GetLetters();
    const std::string password = m_passwordEdit->GetText();
    // The shorter of the two texts decides. An account name of 8 and a password of 3 bytes give 3,
    // which is refused, and the window stays open.
    if (std::min(account.size(), password.size()) < kMinInputLength) {
        g_windowMgr.ErrorMsg(MsgStr(kTextLoginTooShort));
        return;
    }
    // The request to connect carries no data, so the password and the name must be handed over
    // before it.
    Ask(kLoginSetPassword, password);
    Ask(kLoginSetAccountName, account);
    Ask(kLoginConnect);
    g_windowMgr.PostDelete(this);
}

void UILoginWnd::OpenRegistrationPageAndQuit() {
    // Only the Korean edition asks first. For the others the left side is false, so the message
    // box is never shown and the page opens at once.
    if (g_serviceType == kKoreanService &&
        g_windowMgr.ErrorMsg(MsgStr(kTextAskRegistrationPage), kBoxYesNo) != kIdYes)
        return;
    // Stay in the program if the page couldn't be opened.
    if (OpenRegistrationPage()) g_modeMgr.Quit();
}

bool UILoginWnd::OpenRegistrationPage() { return platform::OpenWebPage(g_clientInfo.registrationWeb); }

// --- Saved settings

void UILoginWnd::LoadAccountSettings() {
    const platform::Settings& settings = platform::UserSettings();
    // Any stored number other than 1 counts as switched off.
    m_savesAccount = settings.GetNumber(g_clientInfo.registryKey, kSavesSetting) == 1u;
    // The account box then stays empty, and `TakeFocus` starts there instead of at the password.
    if (!m_savesAccount) return;
    // The name may be missing although saving is on. An empty text then stands in for it.
    m_accountEdit->SetText(settings.GetText(g_clientInfo.registryKey, kAccountSetting).value_or(""));
}

void UILoginWnd::SaveAccountSettings() {
    platform::Settings& settings = platform::UserSettings();
    const std::string& key = g_clientInfo.registryKey;
    // With saving off, an empty text overwrites the name stored earlier, so clearing the check box
    // also removes the old name.
    settings.SetText(key, kAccountSetting, m_savesAccount ? m_accountEdit->GetText() : std::string());
    settings.SetNumber(key, kSavesSetting, m_savesAccount ? 1 : 0);
    settings.SetNumber(key, kUnusedSetting, 1);
    // Save now, so that a name that the player no longer wants to keep is deleted from the disk at once.
    settings.Save();
}
