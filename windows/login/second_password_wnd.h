// The keypads for the account's second password, which has four digits. The player clicks the keys and can't
// type. The order of the digits on the keys depends on a number from the server, and the keys move after each
// click. The client stores and sends only the numbers of the keys, not the digits.
#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "shell/packet_ids.h"
#include "ui/frame_window.h"

class UIBitmapButton;

bool IsKeypadOpen();  // While the keypad is open, the character selection below it ignores keys and buttons.

// The base of both keypads: the form that shows how many digits of the current and of the new password the
// player has clicked. The name is misleading: this is the second password of the account, and has nothing to
// do with the storage.
class UIStorePasswordInputWnd : public UIFrameWnd {
public:
    void OnDraw() override;

protected:
    enum Phase {
        // The player enters the current password. The server then checks it, or deletes it if this is a
        // `UISecondPasswordEditWnd`.
        kAskCurrent,
        kAskCurrentForChange,  // The player enters the current password, and after it a new one.
        kAskNew,
        kConfirmNew,
    };
    static constexpr std::size_t kPasswordLength = 4;

    // Clears the input for this phase and for all later ones.
    void StartPhase(Phase phase);
    // Returns the input that belongs to the phase.
    std::string& GetCurrentInput();
    bool IsComplete() { return GetCurrentInput().size() == kPasswordLength; }

    std::string m_password, m_newPassword, m_confirmPassword;
    Phase m_phase = kAskCurrent;
    bool m_changeMode = false;  // Whether the player is changing the password.
    bool m_isFirstPassword = false;
};

// The keypad for typing or changing the password.
class UISecondPasswordInputWnd : public UIStorePasswordInputWnd {
public:
    // The commands in addition to `kIdOk` and `kIdCancel`. The ids of the ten digits begin at `kDigit`.
    enum Command : int { kNext = 162, kChange = 236, kDigit = 237, kReset = 247, kOk2 = 248, kTurnOff = 361 };

    // Creates the keys in the order that results from `seed`, and asks for the current password.
    void Build(std::uint32_t seed);
    // Call this if the account has no password yet. The player chooses one.
    void StartWithNewPassword();
    void ChangePassword();
    void Confirm();
    void OnCommand(const UICommand& command) override;

protected:
    // Called when the player has confirmed the current password.
    virtual void SubmitCurrentPassword();
    virtual void SubmitNewPassword();
    // Whether the player has to click the current password before the new one.
    virtual bool NeedsCurrentPassword() const { return true; }
    void Send(PacketId id, const std::string& password, const std::string& newPassword = {});

private:
    void AddBigButtons();
    void AddKeys();
    // Shows either the OK button or, in the same position, the button for the next phase.
    void ShowOkButton(bool show);
    void ShuffleKeyPositions();
    int FindKeyIndex(int digit) const;
    void DisableAllKeys();

    void OnDigit(int digit);
    void OnNewPasswordsClicked();
    void OnReset();
    void TurnOffPassword();

    std::array<std::uint8_t, 10> m_keyOrder{};  // The digit on each key.
    std::array<UIBitmapButton*, 10> m_digitButtons{};
    // `m_unusedButton` would switch the second password off (command `kTurnOff`), but nothing makes it
    // visible.
    UIBitmapButton *m_resetButton = nullptr, *m_okButton = nullptr, *m_changeButton = nullptr,
                   *m_unusedButton = nullptr, *m_nextButton = nullptr, *m_cancelButton = nullptr;
};

// The keypad for creating or deleting the password.
class UISecondPasswordEditWnd : public UISecondPasswordInputWnd {
protected:
    void SubmitCurrentPassword() override;
    void SubmitNewPassword() override;
    bool NeedsCurrentPassword() const override { return false; }
};
