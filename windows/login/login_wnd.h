// Account name and password. The name is remembered when the player asks for it, the password never.
#pragma once

#include "ui/frame_window.h"

class UIBitmapButton;
class UIEditCtrl;

class UILoginWnd : public UIFrameWnd {
public:
    static constexpr int kIdConnect = 130, kIdRequest = 211, kIdIntro = 229;

    void SetAccount(const std::string& name);  // as he typed it last
    void ShowCancelButton();                   // in place of the exit
    void TakeFocus();

    void StoreInfo() override { SaveAccountSettings(); }
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    void AddButtons();
    void Connect();
    void RequestAccount();
    bool OpenRegistrationPage();
    void LoadAccountSettings();
    void SaveAccountSettings();

    UIEditCtrl* m_accountEdit = nullptr;
    UIEditCtrl* m_passwordEdit = nullptr;
    UIBitmapButton* m_cancelButton = nullptr;
    UIBitmapButton* m_exitButton = nullptr;
    bool m_savesAccount = false;
};
