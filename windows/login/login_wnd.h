// Account name and password. The name is remembered when the player asks for it, the password never.
#pragma once

#include "ui/frame_window.h"

class UIBitmapButton;
class UIEditCtrl;

class UILoginWnd : public UIFrameWnd {
public:
    void OfferCancel();  // in place of the exit
    void TakeFocus();

    void StoreInfo() override { SaveAccountSettings(); }
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    void AddButtons();
    void OnCommand(int id, bool isChecked);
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
