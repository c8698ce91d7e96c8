// Out of the game: the servers' last words are told before the client goes where they lead.
#pragma once

#include <cstdint>
#include <string>

#include "session/pending_request.h"
#include "shell/request.h"

class CGameMode;

struct ExitMessage {
    std::string text;
    Request<void> next;  // asked of the mode once the text was read
};

// The player has asked the server to let him go.
struct PendingExit {
    enum Goal { kOutOfTheGame, kToCharacters } goal = kOutOfTheGame;
    PendingRequest<Repeat::IsFree> answer;
};

void RequestCharacterSelection(CGameMode& mode);  // whom he plays next
// Once a frame: a server that says nothing at all meanwhile is gone, and he leaves without its consent.
void LeaveAfterServerTimeout(CGameMode& mode);

// Closes the connection. The box comes in the next frame, after any other that is open: what that one asks
// about is over, so it ends unanswered. The first farewell counts.
void LeaveAfterMessage(CGameMode& mode, const std::string& text, Request<void> next);
void ShowExitMessage(CGameMode& mode);  // once a frame
