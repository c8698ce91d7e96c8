// Asks for what only the account's owner knows before a character is deleted: the e-mail address, or the
// birth date on the default service. `UIWindowMgr::DoModalEmailBox` runs it.
#pragma once

#include "ui/frame_window.h"

class UIEditCtrl;

class UIEmailAddressWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    UIEditCtrl* m_edit = nullptr;
};
