// Texts hold characters of one or two bytes: these walk over them whole.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// Where the next character begins; the length of the text at its end.
std::size_t NextChar(std::string_view text, std::size_t position, int codePage);
// Where the character before that position begins; 0 at the start.
std::size_t PrevChar(std::string_view text, std::size_t position, int codePage);

// Whether a text holds another; second bytes begin none.
bool Contains(std::string_view text, std::string_view part, int codePage);

// Lowers ASCII capitals and leaves the second bytes of characters alone.
void ToLowerMbcs(std::string& text, int codePage);
