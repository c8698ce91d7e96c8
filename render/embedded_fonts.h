// Fonts that the Korean service brings along for what players say: types 20 to 28.
#pragma once

#include <string>

inline constexpr int kFirstEmbeddedFont = 20;

// From the data folder. A file that is missing or damaged is told on the standard error; its type then shows
// in the usual face.
void LoadEmbeddedFonts();
void ReleaseEmbeddedFonts();

std::string EmbeddedFace(int fontType);  // its name for `platform::Font`
