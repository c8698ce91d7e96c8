// The chat bans that the player's account gave another, for operators.
#pragma once

#include "ui/frame_window.h"

class UIProhibitListWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;
    void OnRequest(RequestCall& call) override;
    void OnDropDown(int command);

private:
    void OpenCommands();

    int m_account = 0;
    // A plain number and no copy of the list: a change that leaves the number of entries equal
    // can't be noticed by this field alone.
    std::size_t m_shownBans = 0;
};
