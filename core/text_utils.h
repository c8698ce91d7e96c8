// Numbers and texts as the windows and the data tables write them.
#pragma once

#include <algorithm>
#include <cstring>
#include <string>
#include <string_view>

std::string FormatThousands(int value);  // 1234567: "1,234,567"
constexpr bool IsHexDigit(char c) {
    return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'f') || (c >= 'A' && c <= 'F');
}
int ParseHex(std::string_view text);    // "0x1f": whatever the first two characters are
void StringToLower(std::string& text);  // ASCII letters; leaves characters of two bytes alone

// "meadow.rsw": "meadow". A name that was cut in its extension loses what is left of it.
inline std::string WithoutExtension(const std::string& fileName) {
    return fileName.substr(0, fileName.rfind('.'));
}

[[gnu::format(printf, 1, 2)]] std::string FormatString(const char* format, ...);

// Texts in the fixed fields of packets: a shorter one is filled up with zeros, one that fills its field has
// none.
template <std::size_t Size>
std::string FieldText(const char (&field)[Size]) {
    return std::string(field, strnlen(field, Size));
}
template <std::size_t Size>
void SetFieldText(char (&field)[Size], std::string_view text) {
    std::fill(std::copy_n(text.begin(), std::min(Size, text.size()), field), field + Size, '\0');
}
