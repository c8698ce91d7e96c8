// What the player said lately on this map. Who repeats himself is held back; who floods the chat is reported.
#pragma once

#include <cstdint>
#include <deque>
#include <string>

struct RecentChat {
    struct Line {
        std::string text;
        std::uint32_t time = 0;  // milliseconds
    };
    std::string lastLine;  // of any chat
    int repeats = 0;
    std::deque<Line> publicLines;       // the newest one and up to ten before it
    std::deque<std::uint32_t> strikes;  // when he said the same for the third time
};

// False, and told in the chat, for a line with a forbidden word or the third of a kind in a row.
bool HasForbiddenWord(const std::string& line);
bool RejectIfRepeated(RecentChat& speech, const std::string& line, bool mayRepeat = false);

void TrackPublicLine(RecentChat& speech, const std::string& line);
