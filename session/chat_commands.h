// The numbered commands that the player types behind a "/".
#pragma once

#include <array>
#include <string>
#include <string_view>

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

// What a typed line asks for. A plain line, and what is said by a command, is the first argument.
struct TypedCommand {
    int number = kUnknownCommand;
    ChatArguments arguments;
};

void BuildChatCommandTable();
int FindChatCommand(std::string_view text);            // the number of a command without arguments
TypedCommand ParseChatCommand(std::string_view line);  // some are carried out here
TypedCommand ClassifyChatCommand(std::string_view line);
bool RequestEmotionOf(const char* text);  // false when the first word stands for none
