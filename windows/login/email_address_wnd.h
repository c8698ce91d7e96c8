// Asks for something that only the owner of the account knows, before a character is deleted: the birth date
// in the Korean edition, otherwise the e-mail address. Open it with `UIWindowMgr::DoModalEmailBox`.
#pragma once

#include "windows/text_input_wnd.h"

class UIEmailAddressWnd : public UITextInputWnd {
public:
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
};
