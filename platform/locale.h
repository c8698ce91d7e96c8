// The language that the player's system speaks.
#pragma once

#include <string>

namespace platform {

// "ko_KR", "tr_TR", "de"...: a language of two or three letters and perhaps a region. "en" where nothing is
// set.
std::string UserLocale();

}  // namespace platform
