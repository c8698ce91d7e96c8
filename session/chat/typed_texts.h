// Checks and converts texts that the player has typed.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Returns the typed amount. People write it in different ways: "1000", "1,000", "1.000" and "1 000" are the
// same. Returns 0 for an empty text, and -1 if the text is no amount.
std::int64_t ParseAmount(std::string_view typed);
// The maximum length of a text box for an amount. "-1,000,000,000" fits.
inline constexpr int kMaxAmountLength = 14;

bool IsAsciiText(std::string_view text);
bool HasEdgeBlank(std::string_view text);
std::string UnderscoreToBlank(std::string_view text);
