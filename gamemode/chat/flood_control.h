// What the player has said recently on this map. Repeated lines aren't sent, and players who flood the chat
// are reported to the server.
#pragma once

#include <cstdint>
#include <deque>
#include <string>

struct RecentChat {
    struct Line {
        std::string text;
        std::uint32_t time = 0;  // When the player said the line, in milliseconds.
    };
    std::string lastLine;  // The last line that the player said in any kind of chat.
    int repeats = 0;
    // The newest line and up to ten before it.
    std::deque<Line> publicLines;
    // The times of the player's offences: each time, the player had said the same line three times. Three
    // offences within 90 seconds are reported to the server.
    std::deque<std::uint32_t> strikes;
};

// Both functions return true if the line must not be sent, and tell the player so in the chat.
bool HasForbiddenWord(const std::string& line);
// A line is rejected when the player says it for the third time in a row, unless `mayRepeat` is set.
bool RejectIfRepeated(RecentChat& speech, const std::string& line, bool mayRepeat = false);

void TrackPublicLine(RecentChat& speech, const std::string& line);
