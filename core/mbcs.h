// Functions for texts whose characters have one or two bytes. They never split a character.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// Returns the position of the next character, or the length of the text at its end.
std::size_t NextChar(std::string_view text, std::size_t position, int codePage);
// Returns the position of the previous character, or 0 at the start.
std::size_t PrevChar(std::string_view text, std::size_t position, int codePage);

// Returns whether a text contains another one. The second byte of a character is never taken for the
// beginning of a match.
bool Contains(std::string_view text, std::string_view part, int codePage);

// Converts only ASCII letters to lower case. The second bytes of characters stay unchanged, even if they look
// like letters.
void ToLowerMbcs(std::string& text, int codePage);
