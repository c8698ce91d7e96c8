// Fonts for chat texts, which come with the Korean version of the game. They have the font types 20 to 28.
#pragma once

#include <string>

inline constexpr int kFirstEmbeddedFont = 20;

// Loads the fonts from the data folder. If a file is missing or damaged, this is reported on the standard
// error output, and the default font is used instead.
void LoadEmbeddedFonts();
void ReleaseEmbeddedFonts();

std::string GetEmbeddedFontName(int fontType);  // Returns the font's name for `platform::Font`.
