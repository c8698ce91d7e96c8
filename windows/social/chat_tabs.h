// The tabs of the chat, in the chat window and taken out of it, as its windows change them.
#pragma once

#include <map>

#include "session/chat_tab_info.h"
#include "ui/messages.h"

// Controls of the chat windows, beside the common ones.
enum ChatControlId : int {
    kIdTabOptions = 137,
    kIdCloseTab = 146,
    kIdChatGrow = 156,
    kIdWhisperNames = 169,
    kIdChatTargets = 182,
    kIdPutBack = 301,  // a floating tab into the chat window; there: the history comes back
    kIdTakeOut = 302,
    kIdNewTab = 318,
};

// By their place in the strip, or the number of the floating window: without gaps.
using ChatTabs = std::map<int, ChatTabInfo>;

ChatTabInfo TakeTab(ChatTabs& tabs, int index);  // the later ones move up
void CloseFloatingTab(int index);                // its window, and what the session keeps of it

// The window that shows which lines a tab takes, by `kUICommand` with `kIdTabOptions`, the tab, whether it is
// in the chat window, and one of these.
enum TabOptionsCall : int { kToggleOptions = 0, kTabClosed = 1, kTabChanged = 2 };
void TellTabOptions(int tab, bool isInChat, TabOptionsCall call);  // opens it to toggle only

// "data\ChatWndInfo_U.lua", which the next start reads.
void SaveChatTabs();
