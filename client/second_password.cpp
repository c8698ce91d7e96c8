// The second password of the account: handles the character server's packets about it and opens the keypad.
#include "client/login_mode.h"
#include "core/byte_reader.h"
#include "render/texts/msg_strings.h"
#include "shell/character_list.h"
#include "shell/mode_mgr.h"
#include "shell/packet_values.h"
#include "ui/window_ids.h"
#include "ui/window_mgr.h"
#include "windows/login/second_password_wnd.h"

namespace {

constexpr int kMaxTries = 3;

}  // namespace

// The server sends this packet for the state of the password, and for the result of a check.
void CLoginMode::OnSecondPasswordState(ByteReader& in) {
    g_secondPwSeed = in.U32();
    const std::uint32_t account = in.U32();
    const int result = in.U16();
    switch (result) {
        case kPasswordIsRight:
            g_windowMgr.DeleteWindow(kSecondPasswordInputWnd);
            g_secondPwState = SecondPasswordState::Checked;
            return;
        case kPasswordIsToBeTyped:
        case kPasswordIsToBeMade:
        case kPasswordIsToBeChanged:
        case kPasswordMayBeMade: {
            using enum SecondPasswordState;
            static constexpr SecondPasswordState kStates[] = {ToType, ToMake, ToChange, MayBeMade};
            g_secondPwAccount = account;
            g_secondPwState = kStates[result - kPasswordIsToBeTyped];
            if (result == kPasswordIsToBeTyped) m_wrongTries = 0;
            break;
        }
        case kPasswordCannotBeUsed:
        case kPasswordIsNotValid:
            g_windowMgr.DeleteWindow(kSecondPasswordInputWnd);
            g_windowMgr.ErrorMsg(
                MsgStr(result == kPasswordCannotBeUsed ? kTextPasswordCannotBeUsed : kTextPasswordNotValid));
            break;
        case kPasswordIsOff:  // The account has no second password, so the player goes on without a message.
            g_windowMgr.DeleteWindow(kSecondPasswordInputWnd);
            g_windowMgr.DeleteWindow(kSecondPasswordEditWnd);
            g_secondPwState = SecondPasswordState::Unused;
            return;
        case kPasswordIsWrong:
            g_windowMgr.DeleteWindow(kSecondPasswordInputWnd);
            if (++m_wrongTries >= kMaxTries) {
                g_windowMgr.ErrorMsg(MsgStr(kTextWrongPasswordThreeTimes));
                Ask(kModeQuit);
                return;
            }
            g_windowMgr.ErrorMsg(FormatMsg(kTextSecurityPasswordWrong, kMaxTries - m_wrongTries));
            break;
        default: break;  // Shows no message. The character selection opens the keypad again if necessary.
    }
    SetNextState(kStateSelectCharacter);
}

// Handles the response to a request from the keypad. Closes the keypad and shows the text for the result, if
// there is one. If the server has granted the request, `newState` becomes the state of the password;
// otherwise the player returns to the character selection.
void CLoginMode::HandleKeypadResult(ByteReader& in, int window, SecondPasswordState newState,
                                    std::span<const TextId> texts) {
    const std::size_t result = in.U16();
    g_secondPwSeed = in.U32();
    if (result < texts.size()) {
        g_windowMgr.DeleteWindow(window);
        g_windowMgr.ErrorMsg(MsgStr(texts[result]));
    }
    if (result == 0)
        g_secondPwState = newState;
    else
        SetNextState(kStateSelectCharacter);
}

void CLoginMode::OnSecondPasswordMade(ByteReader& in) {
    static constexpr TextId kTexts[] = {kTextSecurityPasswordSet, kTextSecurityPasswordNotNow,
                                        kTextPasswordCannotBeUsed, kTextPasswordNotValid,
                                        kTextSecurityPasswordNotSet};
    HandleKeypadResult(in, kSecondPasswordEditWnd, SecondPasswordState::Checked, kTexts);
}

void CLoginMode::OnSecondPasswordDeleted(ByteReader& in) {
    static constexpr TextId kTexts[] = {kTextSecurityPasswordDeleted, kTextSecurityPasswordNotDeleted};
    HandleKeypadResult(in, kSecondPasswordEditWnd, SecondPasswordState::Unused, kTexts);
}

void CLoginMode::OnSecondPasswordChanged(ByteReader& in) {
    static constexpr TextId kTexts[] = {kTextSecurityPasswordChanged, kTextSecurityPasswordNotChanged,
                                        kTextPasswordCannotBeUsed, kTextPasswordNotValid};
    HandleKeypadResult(in, kSecondPasswordInputWnd, SecondPasswordState::Checked, kTexts);
}

void CLoginMode::OnSecondPasswordDisabled(ByteReader& in) {
    static constexpr TextId kTexts[] = {kTextSecurityPasswordOff, kTextSecurityPasswordStaysOn};
    HandleKeypadResult(in, kSecondPasswordInputWnd, SecondPasswordState::Unused, kTexts);
}

// Opens the keypad over the character selection if the player has to type or choose a password.
void CLoginMode::OpenKeypad() {
    switch (g_secondPwState) {
        case SecondPasswordState::ToType:
        case SecondPasswordState::ToChange: {
            auto* const window = g_windowMgr.MakeWindow<UISecondPasswordInputWnd>(kSecondPasswordInputWnd);
            if (g_secondPwState == SecondPasswordState::ToChange) window->ChangePassword();
            break;
        }
        case SecondPasswordState::ToMake:
        case SecondPasswordState::MayBeMade:
            g_windowMgr.MakeWindow<UISecondPasswordInputWnd>(kSecondPasswordEditWnd)->StartWithNewPassword();
            break;
        default: break;
    }
}
