// Writes embedded fonts (".eot").
#pragma once

#include <string>
#include <string_view>

// Converts a TrueType font.
std::string WriteEmbeddedFont(std::string_view trueType);
