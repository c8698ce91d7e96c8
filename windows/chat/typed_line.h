// What becomes of a line that the player typed in one of the chat windows.
#pragma once

#include <optional>
#include <string>

#include "session/chat/chat_commands.h"

class UIChatEditCtrl;

// One service takes English only, and tells so.
bool RejectNonEnglishLine(const std::string& line);

// Takes the line out of its entry, which keeps the focus, and whispers it to the partner, if there is one. A
// line that begins with "/" is an emotion or a command all the same. What is left to do comes back; a plain
// line is the command `kPlainText`.
std::optional<TypedCommand> SendTypedLine(UIChatEditCtrl& entry, const std::string& partner = {});

void SubmitCommand(const TypedCommand& command);  // to the game mode
void SubmitCommandLine(const std::string& line);  // one that no entry holds: it begins with "/"
