// What the player's chat is to remember beyond a map: what waits for its answer, and the reply that goes out
// while he is away.
#pragma once

#include <algorithm>
#include <array>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "session/unanswered.h"

struct SentWhisper {
    std::string target;
    std::string text;
    bool isGreeting = false;  // to all friends: that it arrived is not told
};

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

    bool Ignores(std::string_view name) const {
        return std::ranges::find(ignoredNames, name) != ignoredNames.end();
    }
    void ForgetRequests() {
        whispers = {};
        ignoring = {};
    }
};
