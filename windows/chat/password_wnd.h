// The password of a locked chat room.
#pragma once

#include "windows/entry_wnd.h"

class UIPasswordWnd : public UIEntryWnd {
public:
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

private:
    int m_roomId = 0;
};
