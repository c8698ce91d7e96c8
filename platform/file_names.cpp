// Converts the game's file names (code page 949) to the names on disk (UTF-8) and back.
#include <charconv>
#include <cstdio>

#include "platform/encoding.h"
#include "platform/files.h"

namespace platform {

namespace {

// Marks a character that code page 949 lacks. The character's Unicode number follows in six hexadecimal
// digits. This byte is never a part of a character in code page 949.
constexpr char kEscape = '\xff';
constexpr std::size_t kDigits = 6;

std::size_t GetUtf8Length(char first) {
    const auto byte = static_cast<unsigned char>(first);
    return byte < 0xc0 ? 1 : byte < 0xe0 ? 2 : byte < 0xf0 ? 3 : 4;
}

std::uint32_t DecodeUtf8(std::string_view character) {
    std::uint32_t code = static_cast<unsigned char>(character[0]) & (0x7f >> character.size());
    for (const char byte : character.substr(1)) code = code << 6 | (static_cast<unsigned char>(byte) & 0x3f);
    return code;
}

std::string EncodeUtf8(std::uint32_t code) {
    const auto tail = [code](int shift) { return static_cast<char>(0x80 | (code >> shift & 0x3f)); };
    // ASCII characters are never escaped. An escape for one is dropped, because it could hide a "/".
    if (code < 0x80) return {};
    if (code < 0x800) return {static_cast<char>(0xc0 | code >> 6), tail(0)};
    if (code < 0x10000) return {static_cast<char>(0xe0 | code >> 12), tail(6), tail(0)};
    return {static_cast<char>(0xf0 | (code >> 18 & 7)), tail(12), tail(6), tail(0)};
}

}  // namespace

std::string NameToUtf8(std::string_view name) {
    std::string utf8;
    for (std::size_t begin = 0;;) {
        const std::size_t end = std::min(name.find(kEscape, begin), name.size());
        utf8 += ToUtf8(name.substr(begin, end - begin), kNameCodePage);
        if (end == name.size()) return utf8;
        const std::string_view digits = name.substr(end + 1, kDigits);
        std::uint32_t code = 0;
        std::from_chars(digits.data(), digits.data() + digits.size(), code, 16);
        utf8 += EncodeUtf8(code);
        begin = end + 1 + digits.size();
    }
}

std::string NameFromUtf8(std::string_view utf8) {
    if (CanEncode(utf8, kNameCodePage)) return FromUtf8(utf8, kNameCodePage);
    std::string name;
    while (!utf8.empty()) {
        const std::string_view character = utf8.substr(0, GetUtf8Length(utf8[0]));
        utf8.remove_prefix(character.size());
        if (CanEncode(character, kNameCodePage)) {
            name += FromUtf8(character, kNameCodePage);
            continue;
        }
        char escaped[1 + kDigits + 1];
        std::snprintf(escaped, sizeof escaped, "%c%06x", kEscape, DecodeUtf8(character));
        name += escaped;
    }
    return name;
}

}  // namespace platform
