// The question that comes before the program ends from a window of the login.
#pragma once

#include "render/texts/msg_strings.h"
#include "shell/mode_mgr.h"
#include "ui/window_mgr.h"

inline constexpr int kIdExit = 165;  // of the button that leads here

// After a yes the program ends and the window closes.
inline void AskToQuit(UIWindow* window) {
    if (g_windowMgr.ErrorMsg(MsgStr(kTextAskQuit), kBoxYesNo) != kIdYes) return;
    Ask(kModeQuit);
    g_windowMgr.PostDelete(window);
}
