// Leaving the game: to the login, to the character selection, or out of the program. Messages about the
// reason are shown first.
#pragma once

#include <string>

#include "session/pending_request.h"
#include "shell/request.h"

class CGameMode;

struct ExitMessage {
    std::string text;
    Request<void> next;  // Sent to the mode when the player has read the text.
};

// The player has asked the server for permission to leave.
struct PendingExit {
    enum Goal { kOutOfTheGame, kToCharacters } goal = kOutOfTheGame;
    PendingRequest<Repeat::IsFree> answer;
};

// Leaves the game, so that the player can choose another character.
void RequestCharacterSelection(CGameMode& mode);
// Call this once per frame. If the server sends nothing at all after the player's request, the player leaves
// without permission.
void LeaveAfterServerTimeout(CGameMode& mode);

// Closes the connection, and shows the text in the next frame. An open modal box is cancelled, because what
// it asks about is over. If this is called several times, only the first text is shown.
void LeaveAfterMessage(CGameMode& mode, const std::string& text, Request<void> next);
// Call this once per frame.
void ShowExitMessage(CGameMode& mode);
