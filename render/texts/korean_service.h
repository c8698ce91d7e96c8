// Rules that only the Korean regional edition has.
#pragma once

#include <cstdint>
#include <string>

// Returns whether the account belongs to an operator of the Korean edition.
bool IsSpecialIdKorea(std::uint32_t accountId);

// Scrambles or unscrambles a text by exchanging its letters. Some texts in the data files of the Korean
// edition are scrambled. In other regional editions, returns the text unchanged.
std::string DescrambleText(std::string text);
