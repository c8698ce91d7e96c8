// Texts are bytes in the service's code page everywhere in the game; only here are they Unicode.
#pragma once

#include <string>
#include <string_view>

namespace platform {

// Code pages by their usual numbers: 874, 932, 936, 949, 950, 1250 to 1258, 65001. What can't be converted
// becomes "?".
std::string ToUtf8(std::string_view text, int codePage);
std::string FromUtf8(std::string_view utf8, int codePage);
bool HasAllOf(std::string_view utf8, int codePage);  // nothing of the text would become "?"

// Digits, letters and signs that are as wide as ideograms, as East Asian input methods write them, and Thai
// digits, in their plain form.
std::string NarrowSigns(std::string_view text, int codePage);

// Whether a byte begins a character of two bytes in that code page.
bool IsLeadByte(unsigned char byte, int codePage);
// Whether a byte is a mark that stands on, below or right behind the letter before it.
bool IsMark(unsigned char byte, int codePage);

}  // namespace platform
