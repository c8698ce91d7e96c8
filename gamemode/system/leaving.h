// Out of the game: the servers' last words are told before the client goes where they lead.
#pragma once

#include <cstdint>
#include <string>

#include "session/awaited.h"
#include "shell/request.h"

class CGameMode;

struct Farewell {
    std::string text;
    Request<void> next;  // asked of the mode once the text was read
};

// The player has asked the server to let him go.
struct Departure {
    enum Goal { kOutOfTheGame, kToCharacters } goal = kOutOfTheGame;
    Awaited<Repeat::IsFree> answer;
};

void AskForCharacters(CGameMode& mode);  // whom he plays next
// Once a frame: a server that says nothing at all meanwhile is gone, and he leaves without its consent.
void LeaveSilentServer(CGameMode& mode);

// Closes the connection. The box comes in the next frame, after any other that is open: what that one asks
// about is over, so it ends unanswered. The first farewell counts.
void LeaveAfterWords(CGameMode& mode, const std::string& text, Request<void> next);
void ShowFarewell(CGameMode& mode);  // once a frame
