// What floors below the windows' own ask of a window whose class they don't know:
// `g_windowMgr.Ask(kStatusWnd, kShowStatus)`, or `window->Ask(...)` to one that is at hand. The window answers in
// `OnRequest`. Windows that know each other's class call its functions. One list, so that no number stands twice.
#pragma once

#include "shell/request.h"
