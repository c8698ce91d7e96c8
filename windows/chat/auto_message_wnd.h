// The answer that whispers get while the player is away.
#pragma once

#include "windows/entry_wnd.h"

class UIAutoMessageWnd : public UIEntryWnd {
public:
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
};
