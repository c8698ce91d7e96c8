// Asks for what only the account's owner knows before a character is deleted: the e-mail address, or the
// birth date on the default service. `UIWindowMgr::DoModalEmailBox` runs it.
#pragma once

#include "ui/frame_window.h"

class UIEditCtrl;

class UIEmailAddressWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    UIEditCtrl* m_edit = nullptr;
};
