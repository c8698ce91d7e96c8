// The window that binds keys (id 156): while it is open it gets every key in place of the game.
#pragma once

#include "ui/frame_window.h"

class UIHotKeyEditor : public UIFrameWnd {
public:
    // `kind` is a `UIWindowMgr::KeyKind`; the manager keeps the key and its modifier.
    virtual void OnHotKeyInput(int kind) = 0;
};
