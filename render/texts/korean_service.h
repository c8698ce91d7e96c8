// Rules that only the Korean service (type 0) has.
#pragma once

#include <cstdint>
#include <string>

// Returns whether the account belongs to one of the service's operators.
bool IsSpecialIdKorea(std::uint32_t accountId);

// Some data texts of this service are stored with exchanged letters. This function converts in both
// directions, so it is also used to write such texts. For other services, it returns the text unchanged.
std::string DescrambleText(std::string text);
