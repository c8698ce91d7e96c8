// What the player's chat is to remember beyond a map: what waits for its answer, whom he doesn't hear, his
// tabs, and the lines that Alt+0 to Alt+9 send.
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
#include "session/unanswered.h"

struct SentWhisper {
    std::string target;
    std::string text;
    bool isGreeting = false;  // to all friends: that it arrived is not told
};

enum ChatTarget : int { kToAll, kToParty, kToGuild };

struct ChatState {
    bool autoReply = false;  // the player is away: whispers are answered with the text
    std::string autoReplyText;

    Unanswered<SentWhisper> whispers;
    // Names, to be blocked and to be let through. An empty one is blocked anew, which is no news.
    std::array<Unanswered<std::string>, 2> ignoring;

    // Whom the player doesn't want to hear: names that the server blocks for him, and actors whom he
    // silenced.
    std::vector<std::string> ignoredNames;
    std::set<int> ignoredActors;

    std::map<int, ChatTabInfo> tabsOn;   // shown in the chat window
    std::map<int, ChatTabInfo> tabsOff;  // taken out of it
    bool canMoveTabs = false;            // out of it and back
    int target = kToAll;                 // of plain lines: a `ChatTarget`
    std::array<std::string, 10> shortcutTexts;
    ChatRoom room;  // that the player is in

    bool Ignores(std::string_view name) const {
        return std::ranges::find(ignoredNames, name) != ignoredNames.end();
    }
    void ForgetRequests() {
        whispers = {};
        ignoring = {};
    }
};

void LoadChatShortcuts();
