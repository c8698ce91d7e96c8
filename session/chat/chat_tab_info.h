// A tab of the chat window, or a tab that the player took out of it.
#pragma once

#include <array>
#include <string>

struct ChatTabInfo {
    std::string name;
    std::array<bool, 20> shows{};  // by kind of chat line
    int x = 0, y = 0, width = 0, height = 0;
};

inline constexpr int kLongestTabName = 24;  // bytes
inline constexpr int kMaxChatTabs = 10;     // shown and taken out together
