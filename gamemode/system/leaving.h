// Out of the game: the servers' last words are told before the client goes where they lead.
#pragma once

#include <string>

class CGameMode;

struct Farewell {
    std::string text;
    int message = 0;  // to the mode, once the text was read; 0: none is due
};

// Closes the connection. The box comes in the next frame, after any other that is open: what that one asks
// about is over, so it ends unanswered. The first farewell counts.
void LeaveAfterWords(CGameMode& mode, const std::string& text, int message);
void ShowFarewell(CGameMode& mode);  // once a frame
