// The window that binds keys (`kHotKeyWnd`): while it is open it gets every key in place of the game.
#pragma once

#include "ui/frame_window.h"
#include "ui/keys.h"

class UIHotKeyEditor : public UIFrameWnd {
public:
    virtual void OnHotKeyInput(const KeyCombo& combo) = 0;
};
