// Converts ASCII letters to lower case and leaves all other bytes as they are. Names of files, resources and
// settings are compared like this.
#pragma once

#include <string>
#include <string_view>

namespace platform {

constexpr char ToLower(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; }

inline std::string Lowered(std::string_view text) {
    std::string lowered(text);
    for (char& c : lowered) c = ToLower(c);
    return lowered;
}

}  // namespace platform
