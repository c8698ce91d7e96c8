/*
 * Lets the player enter, create or change a security password by clicking digits on a keypad. The
 * current phase decides which of three texts receives the next digit, and `Confirm` either moves
 * on to the next phase or sends a packet. The texts hold the indices of the digits in
 * `m_keyOrder`, not the digits themselves. After a packet the keys are disabled.
 * `UISecondPasswordEditWnd` sends other packets for the same two submitting steps.
 */
#include "windows/login/second_password_wnd.h"

#include <algorithm>

#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "shell/character_list.h"
#include "shell/packet_writer.h"
#include "shell/second_password.h"
#include "ui/controls/button.h"
#include "ui/controls/static_ctrl.h"
#include "ui/window_mgr.h"
#include "windows/button_sound.h"
#include "windows/login/ask_to_quit.h"

namespace {

// The left edge that the password fields and the big buttons share.
constexpr int kRowLeft = 414;

// The rows must stay in the order of the arrays in `UIStorePasswordInputWnd::OnDraw`, which are
// read with the same index.
constexpr struct {
    TextId label;
    int labelY, boxY, starY;
    TextColor boxColor;
} kPasswordRows[] = {
    {kTextPassword, 76, 89, 91, Rgb(0xaa, 0xc8, 0xfa)},
    {kTextNewPassword, 112, 127, 130, Rgb(0xc8, 0xe6, 0xfa)},
    {kTextConfirmPassword, 152, 166, 168, Rgb(0xc8, 0xe6, 0xfa)},
};
constexpr TextColor kGrey = Rgb(0xe6, 0xe6, 0xe6), kLightGrey = Rgb(0xf0, 0xf0, 0xf0);

// Ten places in columns and rows that are 60 pixels apart. The place at (279, 258) is missing
// because `AddKeys` puts the reset key there.
constexpr struct {
    int x, y;
} kKeyPlaces[] = {{219, 78},  {279, 78},  {339, 78},  {219, 138}, {279, 138},
                  {339, 138}, {219, 198}, {279, 198}, {339, 198}, {219, 258}};

UIBitmapButton* AddBigButton(UIWindow* window, int id, int y, const std::string& name,
                             const char* disabledSuffix) {
    const std::string base = "유저인터페이스\\" + name;
    UIBitmapButton* button = AddBitmapButton(window, id, kRowLeft, y, base);
    // The ending of the picture for a disabled button differs from button to button, so the caller
    // passes it.
    button->SetBitmapName(base + disabledSuffix, UIButton::kDisabled);
    return button;
}

}  // namespace

bool IsKeypadOpen() {
    return g_windowMgr.GetWindow(kSecondPasswordInputWnd) != nullptr ||
           g_windowMgr.GetWindow(kSecondPasswordEditWnd) != nullptr;
}

// --- UIStorePasswordInputWnd: the fields for the passwords

std::string& UIStorePasswordInputWnd::GetCurrentInput() {
    // Returns a reference, so that `OnDigit` can append to the text directly. Both phases that ask
    // for the current password share `m_password`.
    return m_phase == kAskNew ? m_newPassword : m_phase == kConfirmNew ? m_confirmPassword : m_password;
}

// Clears the entry of the new phase and those of later phases, but keeps earlier ones. This relies
// on the order of the `Phase` values. `kAskNew`, for example, keeps `m_password`, which is sent
// later with the new password.
void UIStorePasswordInputWnd::StartPhase(Phase phase) {
    m_phase = phase;
    if (phase < kAskNew) m_password.clear();
    if (phase < kConfirmNew) m_newPassword.clear();
    m_confirmPassword.clear();
    Invalidate();
}

void UIStorePasswordInputWnd::OnDraw() {
    DrawBackground(DrawTitleBar(true, MsgStr(kTextSecurityPassword)), 0,
                   "유저인터페이스\\basic_interface\\2ndpassword_bg.bmp");
    DrawButtonBar(2);
    const bool isNewAsked = m_isFirstPassword || m_changeMode;
    // An active row is drawn in its own colours, and an open one has a white field. During a
    // change all three rows are active, but the second opens at `kAskNew` and the third at
    // `kConfirmNew`.
    const bool isActive[] = {!m_isFirstPassword, isNewAsked, isNewAsked};
    const bool isOpen[] = {true, m_isFirstPassword || m_phase >= kAskNew, m_phase == kConfirmNew};
    const std::string* entries[] = {&m_password, &m_newPassword, &m_confirmPassword};
    for (std::size_t i = 0; i < std::size(kPasswordRows); ++i) {
        const auto& row = kPasswordRows[i];
        // Move the label up if the font is too high.
        const int labelY = std::min(row.labelY, row.boxY - GetTextHeight("A"));
        const std::string label = FitText(kRowLeft, labelY, m_width - kRowLeft - 2, MsgStr(row.label));
        DrawStringBold(kRowLeft, labelY, label, isActive[i] ? kGrey : kLightGrey,
                       isActive[i] ? kBlack : kGrey);
        FillBox(kRowLeft, row.boxY, 100, 16, isActive[i] ? row.boxColor : kGrey);
        // The white field is one pixel smaller on each side, so the box behind it remains visible
        // as a border.
        if (isOpen[i]) FillBox(kRowLeft + 1, row.boxY + 1, 98, 14, kWhite);
        // Draws one star for each digit, 5 pixels apart. The third star is at x = 414 + 2 + 10 =
        // 426.
        for (std::size_t k = 0; k < entries[i]->size(); ++k)
            DrawString(kRowLeft + 2 + 5 * static_cast<int>(k), row.starY, "*");
    }
}

// --- The keypad

void UISecondPasswordInputWnd::Build(std::uint32_t seed) {
    // Removes the old controls first, so that a second call with a new seed doesn't leave two sets
    // of keys.
    ClearChildren();
    m_changeMode = m_isFirstPassword = false;
    StartPhase(kAskCurrent);
    // Must be set before `AddKeys`, which takes the digit of each key from it.
    m_keyOrder = MakeKeypadOrder(seed);
    AddBigButtons();
    AddKeys();
    NewChild<UIStaticText>(200, 30, 300, 15)->SetText(MsgStr(kTextSetSecurityPassword));
    NewChild<UIStaticText>(200, 50, 320, 15)->SetText(MsgStr(kTextClickFourDigits));
}

void UISecondPasswordInputWnd::AddBigButtons() {
    m_okButton = AddBigButton(this, kIdOk, 192, "btn_big_ok", "_b.bmp");
    m_changeButton = AddBigButton(this, kChange, 220, "btn_big_change", "_c.bmp");
    m_unusedButton = AddBigButton(this, kTurnOff, 248, "btn_big_unused", "_c.bmp");
    m_nextButton = AddBigButton(this, kNext, 192, "btn_big_next", "_b.bmp");
    m_cancelButton = AddBigButton(this, kIdCancel, 276, "btn_big_cancel", "_b.bmp");
    // Needs both the OK and the Next button, so it comes after they have been created.
    ShowOkButton(g_secondPwState == SecondPasswordState::ToType);
    m_unusedButton->SetShow(false);
}

void UISecondPasswordInputWnd::AddKeys() {
    const std::string folder = "유저인터페이스\\basic_interface\\";
    const auto addKey = [&](int id, const std::string& name, int x, int y) {
        return AddBitmapButton(this, id, x, y, folder + name + "-a.bmp", folder + name + "-b.bmp",
                               folder + name + "-c.bmp");
    };
    // The id of a key holds its digit, while its index is what gets entered. If `m_keyOrder[0]` is
    // 7, the first button shows 7 and has the id `kDigit + 7`, but a click on it enters 0.
    for (std::size_t i = 0; i < m_digitButtons.size(); ++i) {
        const int digit = m_keyOrder[i];
        m_digitButtons[i] = addKey(kDigit + digit, std::to_string(digit), kKeyPlaces[i].x, kKeyPlaces[i].y);
    }
    // This key isn't in `m_digitButtons`, so it keeps its place when the others are shuffled.
    m_resetButton = addKey(kReset, "reset", 279, 258);
}

// The two buttons lie in the same place, so exactly one of them may be visible. Both lead to
// `Confirm`, where the phase and not the button decides what happens.
void UISecondPasswordInputWnd::ShowOkButton(bool show) {
    m_okButton->SetShow(show);
    m_nextButton->SetShow(!show);
}

// Moves the keys to new random positions in the window. `m_keyOrder` stays the same, so each digit is still
// sent to the server as the same number.
void UISecondPasswordInputWnd::ShuffleKeyPositions() {
    const auto places = MakeKeypadOrder(timeGetTime());
    for (std::size_t i = 0; i < m_digitButtons.size(); ++i) {
        // Here the order serves as a list of places. If `places[0]` is 4, the first key moves to
        // (279, 138). Each place must occur only once, or keys would cover each other.
        const auto& place = kKeyPlaces[places[i]];
        m_digitButtons[i]->Move(place.x, place.y);
    }
    Invalidate();
}

// Returns -1 if the digit isn't in the order. The keys get their digits from this order, so a
// click on one of them finds its index.
int UISecondPasswordInputWnd::FindKeyIndex(int digit) const {
    const auto key = std::ranges::find(m_keyOrder, digit);
    return key == m_keyOrder.end() ? -1 : static_cast<int>(key - m_keyOrder.begin());
}

// Disables the keys until the login mode closes the window, which it does when the server has responded. The
// cancel button stays enabled, because the server may never respond.
void UISecondPasswordInputWnd::DisableAllKeys() {
    for (UIBitmapButton* button : m_digitButtons) button->SetDisabled(true);
    for (UIBitmapButton* button : {m_resetButton, m_okButton, m_changeButton, m_unusedButton, m_nextButton})
        button->SetDisabled(true);
}

// --- Commands

void UISecondPasswordInputWnd::OnCommand(const UICommand& command) {
    if (dynamic_cast<const UIButton*>(command.control) != nullptr) PlayButtonSound();
    switch (command.id) {
        case kIdOk:
        case kNext:
        case kOk2: Confirm(); break;
        case kChange: ChangePassword(); break;
        case kReset: OnReset(); break;
        case kIdCancel: AskToQuit(this); break;
        case kTurnOff: TurnOffPassword(); break;
        default:
            // Ids outside the ten digits go on to the base class.
            if (command.id >= kDigit && command.id < kDigit + 10)
                OnDigit(command.id - kDigit);
            else
                UIFrameWnd::OnCommand(command);
    }
}

void UISecondPasswordInputWnd::OnDigit(int digit) {
    // This check comes before the digit is added, so a complete entry doesn't grow.
    if (IsComplete()) {
        g_windowMgr.ErrorMsg(MsgStr(kTextPasswordOfFourDigits));
        return;
    }
    // An index from 0 to 9 adds exactly one character, so the length of the text is the number of
    // digits entered.
    GetCurrentInput() += std::to_string(FindKeyIndex(digit));
    ShuffleKeyPositions();
}

void UISecondPasswordInputWnd::Confirm() {
    // When the password is being changed, the step for the current one may be left incomplete if
    // `NeedsCurrentPassword` says that it isn't needed.
    const bool isComplete = IsComplete() || (m_phase == kAskCurrentForChange && !NeedsCurrentPassword());
    if (!isComplete) {
        g_windowMgr.ErrorMsg(MsgStr(kTextPasswordOfFourDigits));
        if (m_phase == kAskCurrent) ShowOkButton(false);
        // Starting the same phase again clears the incomplete entry, but keeps those of the steps
        // before it.
        StartPhase(m_phase);
        return;
    }
    switch (m_phase) {
        case kAskCurrent:
            SubmitCurrentPassword();
            // Without this, another click could send the packet again before the response arrives.
            DisableAllKeys();
            break;
        case kAskCurrentForChange: StartPhase(kAskNew); break;
        case kAskNew:
            StartPhase(kConfirmNew);
            // Confirming the new password is the last step, so OK takes the place of Next.
            ShowOkButton(true);
            break;
        case kConfirmNew: OnNewPasswordsClicked(); break;
    }
}

void UISecondPasswordInputWnd::OnNewPasswordsClicked() {
    if (m_newPassword == m_confirmPassword) {
        SubmitNewPassword();
        DisableAllKeys();
        return;
    }
    g_windowMgr.ErrorMsg(MsgStr(kTextPasswordsDiffer));
    // Goes back by two entries: both new texts are cleared, as the mistake may be in either of
    // them. The current password is kept.
    StartPhase(kAskNew);
    ShowOkButton(false);
}

// Skips the question for the current password, so `m_password` stays empty. `Build` has to come
// first, because it creates the buttons used here and resets `m_isFirstPassword`.
void UISecondPasswordInputWnd::StartWithNewPassword() {
    m_isFirstPassword = true;
    StartPhase(kAskNew);
    ShowOkButton(false);
    m_changeButton->SetDisabled(true);
}

void UISecondPasswordInputWnd::ChangePassword() {
    // Stays set until the next `Build`, so a reset doesn't leave the change.
    m_changeMode = true;
    StartPhase(kAskCurrentForChange);
    ShowOkButton(false);
    m_changeButton->SetDisabled(true);
}

void UISecondPasswordInputWnd::OnReset() {
    // Read before `StartPhase` overwrites the phase, because the lines below still need the old
    // one.
    const bool wasChecking = m_phase == kAskCurrent;
    // Cleared here as well, because `StartPhase` keeps this text when it starts `kAskNew`.
    m_password.clear();
    // Returns to the first step of what the player is doing. A reset while confirming a changed
    // password therefore leads back to the current password.
    StartPhase(wasChecking ? kAskCurrent : m_isFirstPassword ? kAskNew : kAskCurrentForChange);
    ShowOkButton(wasChecking || m_isFirstPassword);
    ShuffleKeyPositions();
}

void UISecondPasswordInputWnd::TurnOffPassword() {
    // The packet carries the current password, so an incomplete one is refused and the entry
    // starts again.
    if (m_password.size() == kPasswordLength) {
        Send(kAskNoSecondPassword, m_password);
        DisableAllKeys();
        return;
    }
    g_windowMgr.ErrorMsg(MsgStr(kTextPasswordOfFourDigits));
    StartPhase(kAskCurrent);
}

// --- Packets

void UISecondPasswordInputWnd::Send(PacketId id, const std::string& password,
                                    const std::string& newPassword) {
    // The field for the current password has a fixed width, whereas the last field is as wide as
    // its text. Without a new password its width is 0.
    PacketWriter(id)
        .U32(g_secondPwAccount)
        .FixedText(password, kPasswordLength)
        .FixedText(newPassword, newPassword.size())
        .Send();
}

void UISecondPasswordInputWnd::SubmitCurrentPassword() { Send(kAskCheckSecondPassword, m_password); }
void UISecondPasswordInputWnd::SubmitNewPassword() {
    // `OnNewPasswordsClicked` has compared the two new texts by now, so either could be sent.
    Send(kAskChangeSecondPassword, m_password, m_confirmPassword);
}

// In this window, confirming the current password asks for its deletion instead of a check.
void UISecondPasswordEditWnd::SubmitCurrentPassword() { Send(kAskDeleteSecondPassword, m_password); }
// Sends only the new password, without the current one.
void UISecondPasswordEditWnd::SubmitNewPassword() { Send(kAskMakeSecondPassword, m_confirmPassword); }
