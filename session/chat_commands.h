// The numbered commands that the player types behind a "/".
#pragma once

#include <array>
#include <string>

struct ChatCommand {
    std::string text;
    int number = 0;
};

struct AltKey {
    std::string label;
    char key = 0;
};

inline constexpr int kPlainText = 0;
inline constexpr int kUnknownCommand = 3;

using ChatArguments = std::array<std::string, 3>;

// The text of the chat line that is being sent or carried out.
extern std::string g_chatText;
