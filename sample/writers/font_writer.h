// Converts TrueType fonts to embedded fonts (".eot").
#pragma once

#include <string>
#include <string_view>

std::string WriteEmbeddedFont(std::string_view trueType);
