// Rules that only the Korean regional service has.
#pragma once

#include <cstdint>
#include <string>

// Returns whether the account belongs to an operator of the Korean service.
bool IsSpecialIdKorea(std::uint32_t accountId);

// Some data texts of the Korean service are stored with exchanged letters. This function converts in both
// directions, so it is also used to write such texts. In other regional services, it returns the text
// unchanged.
std::string DescrambleText(std::string text);
