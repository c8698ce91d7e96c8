// Functions for the tabs of the chat, both those in the chat window and the floating ones, which the player
// has moved into windows of their own.
#pragma once

#include <map>
#include <vector>

#include "session/chat/chat_tab_info.h"
#include "ui/window_types.h"

class UISubChatHisWnd;

// Ids of the controls that only the chat windows have.
enum ChatControlId : int {
    kIdTabOptions = 137,
    kIdCloseTab = 146,
    kIdChatGrow = 156,
    kIdWhisperNames = 169,
    kIdChatTargets = 182,
    // The button of a floating tab that moves the tab back into the chat window. The chat window itself has
    // no such button, but accepts the command, and then shows its history.
    kIdReattachTab = 301,
    kIdDetachTab = 302,
    kIdNewTab = 318,
};

// Tabs by their index. The indices have no gaps. The tabs in the chat window and the floating tabs are
// counted separately.
using ChatTabs = std::map<int, ChatTabInfo>;

// Removes a tab and returns it. The indices of all later tabs become smaller by one.
ChatTabInfo RemoveTabInfo(ChatTabs& tabs, int index);

// Opens the window of a floating tab, or shows it if it is already open. If x and y are -1, or the size is 0,
// default values are used.
UISubChatHisWnd* OpenFloatingTab(int index, UIWindowRect place = {.x = -1, .y = -1});
UISubChatHisWnd* FindFloatingTab(int index);  // Returns null if the tab isn't open.
std::vector<UISubChatHisWnd*> GetFloatingTabs();
void CloseFloatingTab(int index);  // Closes the window and removes its tab from the session.

// Events for the window with the options of a tab (`UIBattleMsgOptionWnd`).
enum class TabOptionsEvent { Toggle, TabClosed, TabChanged };
// Passes the event to `UIBattleMsgOptionWnd`. Only `Toggle` opens this window if it is closed.
void NotifyTabOptions(int tab, bool isInChat, TabOptionsEvent call);

// Saves the tabs in "data\ChatWndInfo_U.lua", which is read when the game is started again.
void SaveChatTabs();
