// Shows an operator which chat bans they have given to one player. A list of commands adds, shortens and
// removes bans.
#pragma once

#include "ui/frame_window.h"

class UIProhibitListWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;
    void OnDropDownChosen(int command);

private:
    void OpenCommandList();

    int m_account = 0;
    std::size_t m_shownBans = 0;
};
