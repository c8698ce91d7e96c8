// The window that binds keys (`kHotKeyWnd`): while it is open it gets every key in place of the game.
#pragma once

#include "ui/frame_window.h"
#include "ui/window_mgr.h"

class UIHotKeyEditor : public UIFrameWnd {
public:
    // The manager keeps the key and its modifier.
    virtual void OnHotKeyInput(UIWindowMgr::KeyKind kind) = 0;
};
