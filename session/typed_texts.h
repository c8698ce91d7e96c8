// What the windows ask of texts that the player typed.
#pragma once

#include <string>
#include <string_view>

bool IsDigitsAndBlanks(std::string& text);  // takes the commas out first
bool IsAsciiText(std::string_view text);
bool HasEdgeBlank(std::string_view text);
std::string UnderscoreToBlank(std::string_view text);
