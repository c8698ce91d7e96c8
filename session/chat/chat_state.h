// The parts of the chat's state that outlast a map: pending requests, ignored players, tabs, and the lines
// that Alt+0 to Alt+9 send.
#pragma once

#include <algorithm>
#include <array>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "session/chat/chat_room.h"
#include "session/chat/chat_tab_info.h"
#include "session/pending_request_queue.h"

struct SentWhisper {
    std::string target;
    std::string text;
    // Whether the whisper is part of a greeting to all friends. The chat doesn't show such whispers.
    bool isGreeting = false;
};

enum ChatTarget : int { kToAll, kToParty, kToGuild };

struct ChatState {
    bool autoReply = false;  // Whether the player is away. Whispers are answered with `autoReplyText` then.
    std::string autoReplyText;

    PendingRequestQueue<SentWhisper> whispers;
    // The names in the requests that the server hasn't answered yet. The first queue is for requests to
    // ignore a player, the second for requests to stop ignoring one. An empty name means that the player
    // isn't told the result. This happens when the client enters a server and sends the names of all ignored
    // players again.
    std::array<PendingRequestQueue<std::string>, 2> ignoring;

    // The players whose messages are hidden: names that the server blocks, and actors that the player has
    // silenced.
    std::vector<std::string> ignoredNames;
    std::set<int> ignoredActors;

    std::map<int, ChatTabInfo> tabsOn;   // The tabs in the chat window.
    std::map<int, ChatTabInfo> tabsOff;  // The tabs in windows of their own.
    bool canMoveTabs = false;            // Whether the player can drag tabs out of the chat window and back.
    int target = kToAll;                 // Who receives lines that are no command: a `ChatTarget`.
    std::array<std::string, 10> shortcutTexts;
    ChatRoom room;  // The room that the player is in.

    bool Ignores(std::string_view name) const {
        return std::ranges::find(ignoredNames, name) != ignoredNames.end();
    }
    void ClearPendingRequests() {
        whispers = {};
        ignoring = {};
    }
};

void LoadChatShortcuts();
