// The keypads for the account's second password. Its four digits are clicked, never typed: the keys show them
// in an order that the server chose, and move about after each click. What was clicked is kept and sent as
// the numbers of the keys.
#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "shell/packet_ids.h"
#include "ui/frame_window.h"

class UIBitmapButton;

bool IsKeypadOpen();  // it lies over the characters: they wait

// The form behind the keys: what was clicked so far, and of what.
class UIStorePasswordInputWnd : public UIFrameWnd {
public:
    void OnDraw() override;

protected:
    enum Phase {
        kAskCurrent,           // to check or delete it
        kAskCurrentForChange,  // before the new one
        kAskNew,
        kConfirmNew,
    };
    static constexpr std::size_t kPasswordLength = 4;

    void StartPhase(Phase phase);    // the phase's entry and those after it are empty again
    std::string& GetCurrentInput();  // of the phase
    bool IsComplete() { return GetCurrentInput().size() == kPasswordLength; }

    std::string m_password, m_newPassword, m_confirmPassword;
    Phase m_phase = kAskCurrent;
    bool m_changeMode = false;  // the player is changing the password
    bool m_isFirst = false;
};

// Checks or changes the password.
class UISecondPasswordInputWnd : public UIStorePasswordInputWnd {
public:
    // Its commands beside `kIdOk` and `kIdCancel`. The digits are the ten ids from `kDigit` on.
    enum Command : int { kNext = 162, kChange = 236, kDigit = 237, kReset = 247, kOk2 = 248, kUnused = 361 };

    // Begins anew, with the keys in the order of that seed.
    void Build(std::uint32_t seed);
    void StartWithNewPassword();  // there is none yet: begins with the new one
    void ChangePassword();
    void Confirm();
    void OnCommand(const UICommand& command) override;

protected:
    virtual void SubmitCurrentPassword();  // what the password that was clicked is for
    virtual void SubmitNewPassword();
    virtual bool NeedsCurrentPassword() const { return true; }  // before a new one
    void Send(PacketId id, const std::string& password, const std::string& newPassword = {});

private:
    void AddBigButtons();
    void AddKeys();
    void ShowOkButton(bool show);  // or the one for the next entry, in the same place
    void ShuffleKeyPositions();
    int FindKeyIndex(int digit) const;
    void DisableAllKeys();

    void OnDigit(int digit);
    void OnNewPasswordsClicked();
    void OnReset();
    void OnUnused();

    std::array<std::uint8_t, 10> m_keyOrder{};  // the digit on each key
    std::array<UIBitmapButton*, 10> m_digitButtons{};
    UIBitmapButton *m_resetButton = nullptr, *m_okButton = nullptr, *m_changeButton = nullptr,
                   *m_unusedButton = nullptr, *m_nextButton = nullptr, *m_cancelButton = nullptr;
};

// Makes a password or deletes it.
class UISecondPasswordEditWnd : public UISecondPasswordInputWnd {
protected:
    void SubmitCurrentPassword() override;
    void SubmitNewPassword() override;
    bool NeedsCurrentPassword() const override { return false; }
};
