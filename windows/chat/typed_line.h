// Functions that send a line which the player has typed in one of the chat windows.
#pragma once

#include <optional>
#include <string>

#include "session/chat/chat_commands.h"

class UIChatEditCtrl;

// Players of the English edition may only write English. Returns true and tells the player so if the line
// isn't English.
bool RejectNonEnglishLine(const std::string& line);

// Call this when the player presses Enter in a text box of the chat. Empties the text box and gives it the
// focus.
//
// If there is a `partner` and the line doesn't begin with "/", whispers the line to this player. If the line
// is the command for an emotion, shows the emotion. In both cases, returns nothing. Otherwise returns the
// typed command, or `kPlainText` if the line contains no command. The caller has to carry out the result or
// pass it to `SubmitCommand`.
std::optional<TypedCommand> ProcessTypedLine(UIChatEditCtrl& entry, const std::string& partner = {});

void SubmitCommand(const TypedCommand& command);  // Sends the command to the game mode.
// Carries out a command that the player hasn't typed now, for example from a chat shortcut. `line` begins
// with "/".
void SubmitCommandLine(const std::string& line);
