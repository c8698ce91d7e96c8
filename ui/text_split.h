// Cutting texts into lines, by bytes or by pixels, and the colour codes in them: "^" and six hexadecimal
// digits (red, green, blue).
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

inline constexpr std::size_t kColorCodeLength = 7;
std::size_t FindColorCode(std::string_view text);     // the length of the text when it has none
std::uint32_t ReadColorCode(std::string_view code);   // with red in the lowest byte
std::string GetLastColorCode(std::string_view text);  // which goes on behind the text; empty: none
std::string WithoutColorCodes(std::string_view text);
int GetColoredTextWidth(std::string_view text, int fontType = 0,
                        int height = 12);  // in pixels, without the codes

// Pieces of at most `limit` bytes, characters whole, broken after blanks where there are any. With
// character-set codes on, a piece begins with the code that was in force.
std::vector<std::string> SplitTextByWidth(std::string_view text, int limit);

// Lines of at most `width` pixels, broken after blanks where there are any. A colour code in force is
// repeated at the start of the next line.
std::vector<std::string> SplitColoredTextByWidth(std::string_view text, int width, int fontType = 0,
                                                 int height = 12);

// The same with at most `limit` bytes, colour codes not counted.
std::vector<std::string> SplitColoredTextByLength(std::string_view text, int limit);

// The text itself when it fits, else as much of its start as fits with "..." after it.
std::string GetShortenedText(std::string_view text, int width, int fontType = 0, int height = 12,
                             bool bold = false);

// A place given for a screen 480 pixels high.
int ScaleByScreenHeight(int value);
