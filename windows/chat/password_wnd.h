// Asks for the password of a locked chat room.
#pragma once

#include "windows/text_input_wnd.h"

class UIPasswordWnd : public UITextInputWnd {
public:
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

private:
    int m_roomId = 0;
};
