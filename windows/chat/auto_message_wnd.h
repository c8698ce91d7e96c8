// Asks for the text with which whispers are answered while the player is away.
#pragma once

#include "windows/text_input_wnd.h"

class UIAutoMessageWnd : public UITextInputWnd {
public:
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
};
