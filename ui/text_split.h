// Splits texts into lines, by bytes or pixels, and handles the codes in them. "^" and six hexadecimal digits
// (red, green, blue) set the colour of the following text. Other codes name the character set of the
// following letters (see render/fonts.h).
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "render/text_color.h"

inline constexpr std::size_t kColorCodeLength = 7;
TextColor ReadColorCode(std::string_view code);
// Returns the codes that are active at the end of the text. The next line has to begin with them.
std::string GetActiveCodes(std::string_view text);
std::string RemoveColorCodes(std::string_view text);
bool IsBlankText(std::string_view text);  // Returns whether the text contains only blanks and codes.
struct ColoredRun {
    std::string text;        // Begins with the code of its character set, if it needs one.
    std::string_view color;  // The colour code before this text, or empty.
};
std::vector<ColoredRun> GetColoredRuns(std::string_view text);
// Returns the width in pixels, without the colour codes.
int GetColoredTextWidth(std::string_view text, int fontType = 0, int height = 12);

// --- Splitting into lines. Each line begins with the codes that are active there. A letter and its combining
// marks always stay together.

// Splits the text into lines of at most `limit` bytes, if possible after blanks. To split by pixels, use
// `SplitColoredTextByWidth`.
std::vector<std::string> SplitTextByWidth(std::string_view text, int limit);

// Splits the text into lines of at most `width` pixels, if possible after blanks. A blank at the end of a
// line may be cut off at the edge.
std::vector<std::string> SplitColoredTextByWidth(std::string_view text, int width, int fontType = 0,
                                                 int height = 12);

// Like `SplitColoredTextByWidth`, but the text may contain line ends.
std::vector<std::string> SplitParagraphsByWidth(std::string_view text, int width);

// Splits the text into lines of at most `limit` bytes, without counting colour codes.
std::vector<std::string> SplitColoredTextByLength(std::string_view text, int limit);

// Returns the text if it fits into `width` pixels. Otherwise returns as much of its beginning as fits, and
// adds "...".
std::string GetShortenedText(std::string_view text, int width, int fontType = 0, int height = 12,
                             bool bold = false);

// Converts a y position from a screen that is 480 pixels high to the current one.
int ScaleByScreenHeight(int value);
