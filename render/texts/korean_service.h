// Rules that only the Korean service (type 0) has.
#pragma once

#include <cstdint>
#include <string>

// The accounts of its operators.
bool IsSpecialIdKorea(std::uint32_t accountId);

// Some of its data texts are stored with their letters exchanged. Applied twice it gives the text back, so
// what writes such texts calls it too. Other services' texts stay as they are.
std::string DescrambleText(std::string text);
