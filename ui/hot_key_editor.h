// The base class of the window in which the player assigns hot keys (`kHotKeyWnd`). While it has the focus,
// it gets every key, and the game gets none.
#pragma once

#include "ui/frame_window.h"
#include "ui/keys.h"

class UIHotKeyEditor : public UIFrameWnd {
public:
    bool CanGetFocus() const override { return true; }
    virtual void OnHotKeyInput(const KeyCombo& combo) = 0;
};
