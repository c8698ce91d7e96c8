// Cutting texts into lines, by bytes or by pixels, and the codes in them: "^" and six hexadecimal digits
// (red, green, blue) colour what follows, others name its character set (render/fonts.h).
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "render/text_color.h"

inline constexpr std::size_t kColorCodeLength = 7;
TextColor ReadColorCode(std::string_view code);
std::string GetActiveCodes(std::string_view text);  // at its end: what goes on in the next line
std::string RemoveColorCodes(std::string_view text);
bool IsBlankText(std::string_view text);  // nothing but blanks and codes
struct ColoredRun {
    std::string text;        // with the character set that is in force
    std::string_view color;  // the code before it; empty: none
};
std::vector<ColoredRun> GetColoredRuns(std::string_view text);
int GetColoredTextWidth(std::string_view text, int fontType = 0,
                        int height = 12);  // in pixels, without the codes

// All lines begin with the codes that are in force there, and keep letters whole, with the marks on them.

// Lines of at most `limit` bytes, broken after blanks where there are any.
std::vector<std::string> SplitTextByWidth(std::string_view text, int limit);

// The same with at most `width` pixels; a blank may hang over the edge.
std::vector<std::string> SplitColoredTextByWidth(std::string_view text, int width, int fontType = 0,
                                                 int height = 12);

// The same for a text with line ends.
std::vector<std::string> SplitParagraphsByWidth(std::string_view text, int width);

// The same with at most `limit` bytes, colour codes not counted.
std::vector<std::string> SplitColoredTextByLength(std::string_view text, int limit);

// The text itself when it fits, else as much of its start as fits with "..." after it.
std::string GetShortenedText(std::string_view text, int width, int fontType = 0, int height = 12,
                             bool bold = false);

// A place given for a screen 480 pixels high.
int ScaleByScreenHeight(int value);
