// The message table of the Korean edition, which is built into the program.
#pragma once

#include <span>

struct KoreanMessage {
    int number;
    const char* text;  // In code page 949.
};

// Sorted by number. Messages without a text are left out.
std::span<const KoreanMessage> GetKoreanMessages();
