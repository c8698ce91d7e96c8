// Asks for what only the account's owner knows before a character is deleted: the e-mail address, or the
// birth date on the default service. `UIWindowMgr::DoModalEmailBox` runs it.
#pragma once

#include "windows/text_input_wnd.h"

class UIEmailAddressWnd : public UITextInputWnd {
public:
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
};
