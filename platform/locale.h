// The language of the player's system.
#pragma once

#include <string>

namespace platform {

// Returns a language and perhaps a region, such as "ko_KR", "tr_TR" or "de". Returns "en" if the system has
// no language set.
std::string UserLocale();

}  // namespace platform
