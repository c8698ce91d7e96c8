// Asks the player whether to quit the program. For windows of the login.
#pragma once

#include "render/texts/msg_strings.h"
#include "shell/mode_mgr.h"
#include "ui/window_mgr.h"

inline constexpr int kIdExit = 165;  // The button that asks this question.

inline void AskToQuit(UIWindow* window) {
    if (g_windowMgr.ErrorMsg(MsgStr(kTextAskQuit), kBoxYesNo) != kIdYes) return;
    Ask(kModeQuit);
    g_windowMgr.PostDelete(window);
}
