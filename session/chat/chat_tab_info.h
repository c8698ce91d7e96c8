// A tab of the chat window, or one that the player has dragged out of it.
#pragma once

#include <array>
#include <string>

struct ChatTabInfo {
    std::string name;
    std::array<bool, 20> shows{};  // Whether the tab shows lines of each `ChatLineKind`.
    int x = 0, y = 0, width = 0, height = 0;
};

inline constexpr int kMaxTabNameBytes = 24;
inline constexpr int kMaxChatTabs = 10;  // Includes the tabs outside the chat window.
