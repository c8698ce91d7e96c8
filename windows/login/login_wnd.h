// The window for the account name and the password. The name is saved if the player wants that, the password
// never.
#pragma once

#include "ui/frame_window.h"

class UIBitmapButton;
class UIEditCtrl;

class UILoginWnd : public UIFrameWnd {
public:
    static constexpr int kIdConnect = 130, kIdRequest = 211, kIdIntro = 229;

    void SetAccount(const std::string& name);  // Shows the name that the player has typed before.
    // Replaces the exit button with a cancel button, which leads back to the choice of a server.
    void ShowCancelButton();
    void TakeFocus();

    void StoreInfo() override { SaveAccountSettings(); }
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    void AddButtons();
    void Connect();
    void OpenRegistrationPageAndQuit();
    bool OpenRegistrationPage();
    void LoadAccountSettings();
    void SaveAccountSettings();

    UIEditCtrl* m_accountEdit = nullptr;
    UIEditCtrl* m_passwordEdit = nullptr;
    UIBitmapButton* m_cancelButton = nullptr;
    UIBitmapButton* m_exitButton = nullptr;
    bool m_savesAccount = false;
};
