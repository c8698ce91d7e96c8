// Formats and reads numbers and texts for the windows and the data tables.
#pragma once

#include <algorithm>
#include <cstring>
#include <string>
#include <string_view>

std::string FormatThousands(int value);  // 1234567 becomes "1,234,567".
constexpr bool IsHexDigit(char c) {
    return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'f') || (c >= 'A' && c <= 'F');
}
// Reads a number such as "0x1f". The first two characters are skipped, whatever they are.
int ParseHex(std::string_view text);
// Converts only ASCII letters. Characters of two bytes stay unchanged.
void StringToLower(std::string& text);

// "meadow.rsw" becomes "meadow". This also works if the name was truncated within its extension.
inline std::string WithoutExtension(const std::string& fileName) {
    return fileName.substr(0, fileName.rfind('.'));
}

[[gnu::format(printf, 1, 2)]] std::string FormatString(const char* format, ...);

// Texts in packet fields of a fixed size. A shorter text is padded with zeros; one that fills the field has
// no closing zero.
template <std::size_t Size>
std::string FieldText(const char (&field)[Size]) {
    return std::string(field, strnlen(field, Size));
}
template <std::size_t Size>
void SetFieldText(char (&field)[Size], std::string_view text) {
    std::fill(std::copy_n(text.begin(), std::min(Size, text.size()), field), field + Size, '\0');
}
