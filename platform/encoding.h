// Converts texts between code pages and UTF-8. All texts in the game are bytes in one code page, which
// depends on the language of the players.
#pragma once

#include <string>
#include <string_view>

namespace platform {

// Code pages have their usual numbers: 874, 932, 936, 949, 950, 1250 to 1258, and 65001 for UTF-8. A
// character that can't be converted becomes "?", or a plain blank or hyphen if it is similar to one.
std::string ToUtf8(std::string_view text, int codePage);
std::string FromUtf8(std::string_view utf8, int codePage);
bool CanEncode(std::string_view utf8, int codePage);  // Whether the code page has all characters of the text.

// Replaces the wide digits, letters and signs that East Asian input methods write, and Thai digits, by plain
// ASCII.
std::string FoldToAscii(std::string_view text, int codePage);

// Returns whether a byte begins a two-byte character in this code page.
bool IsLeadByte(unsigned char byte, int codePage);
// Returns whether a byte is a combining mark, which stands on, below or right behind the letter before it.
bool IsCombiningMark(unsigned char byte, int codePage);

}  // namespace platform
