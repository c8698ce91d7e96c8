/*
 * Converts through UTF-8 in both directions, since texts and file names may have different code
 * pages.
 */
#include "render/texts/file_names.h"

#include <algorithm>

#include "platform/files.h"
#include "render/texts/text_encoding.h"

std::string ToFileName(std::string_view text) {
    std::string utf8 = TextToUtf8(text);
    const auto isRefused = [](unsigned char c) {
        return c < ' ' ||
               std::string_view("\\/:*?\"<>|").find(static_cast<char>(c)) != std::string_view::npos;
    };
    // In UTF-8, the bytes of longer characters are 0x80 or more and don't match. Before the
    // conversion, the second byte of a letter could equal "\", as in code page 932.
    std::ranges::replace_if(utf8, isRefused, '_');
    return platform::NameFromUtf8(utf8);
}

std::string FileNameToText(std::string_view name) {
    std::string utf8 = platform::NameToUtf8(name);
    std::ranges::replace(utf8, '\\', '/');  // Players of this system know "/" as the separator.
    return TextFromUtf8(utf8);
}
