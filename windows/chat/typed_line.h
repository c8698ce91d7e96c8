// Functions that send a line which the player has typed in one of the chat windows.
#pragma once

#include <optional>
#include <string>

#include "session/chat/chat_commands.h"

class UIChatEditCtrl;

// Players of the English service may only write English. Returns true and tells the player so if the line
// isn't English.
bool RejectNonEnglishLine(const std::string& line);

// Call this when the player presses Enter in a text box of the chat. Empties the text box and gives it the
// focus.
//
// Sends whispers and emotions itself, and then returns nothing. A line is whispered if there is a `partner`,
// unless it begins with "/". Every other line is returned as a command, which the caller has to carry out
// or pass to `SubmitCommand`. A line that is no command is returned as `kPlainText`.
std::optional<TypedCommand> SendTypedLine(UIChatEditCtrl& entry, const std::string& partner = {});

void SubmitCommand(const TypedCommand& command);  // Sends the command to the game mode.
// Submits a line that comes from no text box and begins with "/".
void SubmitCommandLine(const std::string& line);
