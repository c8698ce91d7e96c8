// A tab of the chat window, or a tab that the player took out of it.
#pragma once

#include <array>
#include <string>

struct ChatTabInfo {
    std::string m_name;
    std::array<bool, 20> m_shows{};  // by kind of chat line
    int m_x = 0, m_y = 0, m_width = 0, m_height = 0;
};

inline constexpr int kMaxChatTabs = 10;  // shown and taken out together
