// The window that binds keys (`kHotKeyWnd`): while it has the focus it gets every key in place of the game.
#pragma once

#include "ui/frame_window.h"
#include "ui/keys.h"

class UIHotKeyEditor : public UIFrameWnd {
public:
    bool CanGetFocus() const override { return true; }
    virtual void OnHotKeyInput(const KeyCombo& combo) = 0;
};
