// Functions that send a line which the player has typed in one of the chat windows.
#pragma once

#include <optional>
#include <string>

#include "session/chat/chat_commands.h"

class UIChatEditCtrl;

// Players of the English service may only write English. Returns true and tells the player so if the line
// isn't English.
bool RejectNonEnglishLine(const std::string& line);

// Takes the line out of its text box, which gets the focus, and handles it. The line is whispered to the
// partner, if there is one. A line that begins with "/" is never whispered, but treated as an emotion or a
// command.
//
// Returns the command that the caller still has to submit, if any. A line that is no command is returned as
// `kPlainText`.
std::optional<TypedCommand> SendTypedLine(UIChatEditCtrl& entry, const std::string& partner = {});

void SubmitCommand(const TypedCommand& command);  // Sends the command to the game mode.
// Submits a line that comes from no text box and begins with "/".
void SubmitCommandLine(const std::string& line);
