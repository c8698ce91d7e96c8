// The tabs of the chat, in the chat window and taken out of it, as its windows change them.
#pragma once

#include <map>
#include <vector>

#include "session/chat/chat_tab_info.h"
#include "ui/window_types.h"

class UISubChatHisWnd;

// Controls of the chat windows, beside the common ones.
enum ChatControlId : int {
    kIdTabOptions = 137,
    kIdCloseTab = 146,
    kIdChatGrow = 156,
    kIdWhisperNames = 169,
    kIdChatTargets = 182,
    kIdReattachTab = 301,  // a floating tab into the chat window; there: the history comes back
    kIdDetachTab = 302,
    kIdNewTab = 318,
};

// By their place in the strip, or the number of the floating window: without gaps.
using ChatTabs = std::map<int, ChatTabInfo>;

ChatTabInfo RemoveTabInfo(ChatTabs& tabs, int index);  // the later ones move up

// The windows of the tabs that were taken out. -1 and 0 stand for the usual place and size.
UISubChatHisWnd* OpenFloatingTab(int index, UIWindowRect place = {.x = -1, .y = -1});
UISubChatHisWnd* FindFloatingTab(int index);  // null: not open
std::vector<UISubChatHisWnd*> GetFloatingTabs();
void CloseFloatingTab(int index);  // and forgets what the session keeps of it

// The window that shows which lines a tab takes hears of these.
enum class TabOptionsEvent { Toggle, TabClosed, TabChanged };
void NotifyTabOptions(int tab, bool isInChat, TabOptionsEvent call);  // opens it to toggle only

// "data\ChatWndInfo_U.lua", which the next start reads.
void SaveChatTabs();
