// Numbers and texts as the windows and the data tables write them.
#pragma once

#include <string>
#include <string_view>

std::string FormatThousands(int value);  // 1234567: "1,234,567"
int ParseThousands(
    std::string_view text);             // back; from 4 characters on, "-" and what passes 9 digits is dropped
int ParseHex(std::string_view text);    // "0x1f": whatever the first two characters are
void StringToLower(std::string& text);  // ASCII letters; leaves characters of two bytes alone

[[gnu::format(printf, 1, 2)]] std::string FormatString(const char* format, ...);
