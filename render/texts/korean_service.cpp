/*
 * Both functions have an effect only if `g_serviceType` is `kKoreanService`.
 */
#include "render/texts/korean_service.h"

#include "core/service.h"

bool IsSpecialIdKorea(std::uint32_t accountId) {
    return g_serviceType == kKoreanService && accountId >= 2919549 && accountId <= 2919554 &&
           accountId != 2919553;
}

// Letters move by 13 of 26 places, and bytes from 0xb0 to 0xbf flip one bit, so "a" becomes "n"
// and 0xb0 becomes 0xb8. A second call restores the text.
std::string DescrambleText(std::string text) {
    if (g_serviceType != kKoreanService) return text;
    for (char& c : text) {
        const auto byte = static_cast<unsigned char>(c);
        if (c >= 'a' && c <= 'z')
            c = static_cast<char>('a' + (c - 'a' + 13) % 26);
        else if (c >= 'A' && c <= 'Z')
            c = static_cast<char>('A' + (c - 'A' + 13) % 26);
        else if (byte >= 0xb0 && byte <= 0xbf)
            c = static_cast<char>(byte ^ 8);
    }
    return text;
}
