// What the windows ask of texts that the player typed.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// An amount as people write it: "1000", "1,000", "1.000" and "1 000" are one. Nothing is 0; -1: no amount.
std::int64_t ReadAmount(std::string_view typed);
inline constexpr int kAmountLength = 14;  // what an entry for one takes: "-1,000,000,000"

bool IsAsciiText(std::string_view text);
bool HasEdgeBlank(std::string_view text);
std::string UnderscoreToBlank(std::string_view text);
