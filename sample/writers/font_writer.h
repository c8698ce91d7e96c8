// Writes embedded fonts.
#pragma once

#include <string>
#include <string_view>

// A TrueType font as an ".eot" file.
std::string WriteEmbeddedFont(std::string_view trueType);
