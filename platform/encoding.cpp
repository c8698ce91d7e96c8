#include "platform/encoding.h"

#include <iconv.h>

#include <algorithm>
#include <cerrno>
#include <map>
#include <mutex>

namespace platform {

namespace {

constexpr int kUtf8 = 65001;

std::string EncodingName(int codePage) {
    return codePage == kUtf8 ? "UTF-8" : "CP" + std::to_string(codePage);
}

class Converter {
public:
    Converter(const std::string& from, const std::string& to)
        : m_handle(iconv_open(to.c_str(), from.c_str())) {}
    ~Converter() {
        if (IsOpen()) iconv_close(m_handle);
    }
    Converter(const Converter&) = delete;
    Converter& operator=(const Converter&) = delete;
    bool IsOpen() const { return m_handle != reinterpret_cast<iconv_t>(-1); }
    iconv_t Handle() const { return m_handle; }

private:
    iconv_t m_handle;
};

struct Converted {
    std::string text;
    bool isWhole = true;  // Whether no character had to be replaced.
};

// Returns what to write for a character that a code page lacks.
char GetReplacement(std::string_view utf8Character) {
    static constexpr std::string_view kBlanks[] = {
        "\u00a0", "\u2000", "\u2001", "\u2002", "\u2003", "\u2004", "\u2005", "\u2006",
        "\u2007", "\u2008", "\u2009", "\u200a", "\u202f", "\u205f", "\u3000",
    };
    static constexpr std::string_view kDashes[] = {
        "\u2010", "\u2011", "\u2012", "\u2013", "\u2014", "\u2015", "\u2212",
    };
    if (std::ranges::find(kBlanks, utf8Character) != std::end(kBlanks)) return ' ';
    return std::ranges::find(kDashes, utf8Character) != std::end(kDashes) ? '-' : '?';
}

// Returns the number of bytes of the text's first character, also if it is invalid.
std::size_t GetFirstCharLength(std::string_view text, int codePage) {
    if (codePage != kUtf8) {
        const bool isPair = text.size() > 1 && IsLeadByte(text[0], codePage) && (text[1] & 0x80) != 0;
        return isPair ? 2 : 1;
    }
    std::size_t length = 1;
    while (length < text.size() && (static_cast<unsigned char>(text[length]) & 0xc0) == 0x80) ++length;
    return length;
}

// There is one converter for each pair of encodings, which is kept until the program ends. The texts are
// short, so the lock costs almost nothing.
Converted Convert(std::string_view text, int from, int to) {
    static std::mutex lock;
    static std::map<std::pair<int, int>, Converter> converters;
    const std::lock_guard guard(lock);
    const Converter& opened =
        converters.try_emplace({from, to}, EncodingName(from), EncodingName(to)).first->second;
    if (!opened.IsOpen()) return {std::string(text)};
    const iconv_t converter = opened.Handle();
    const bool isUtf8 = from == kUtf8;

    // The text is converted in small pieces, because the converter processes its whole input again at each
    // character that it refuses.
    constexpr std::size_t kPiece = 64;
    char buffer[8 * kPiece];
    char* out = buffer;
    std::size_t outLeft = sizeof buffer;
    iconv(converter, nullptr, nullptr, nullptr, nullptr);
    Converted result;
    result.text.reserve(text.size() * 2);
    const auto take = [&] {
        result.text.append(buffer, out);
        out = buffer;
        outLeft = sizeof buffer;
    };
    const char* marked = nullptr;  // The position for which a replacement was already written.
    while (!text.empty()) {
        char* in = const_cast<char*>(text.data());
        std::size_t inLeft = std::min(text.size(), kPiece);
        const bool isRefused = iconv(converter, &in, &inLeft, &out, &outLeft) == static_cast<std::size_t>(-1);
        const int reason = errno;
        take();
        const bool hasMoved = in != text.data();
        text.remove_prefix(in - text.data());
        if (!isRefused || (hasMoved && reason == EINVAL)) continue;  // The piece ends within a character.
        // The converter stops when it refuses a character, but it may have read that character already. So
        // the character is only skipped if the converter refuses the same position again.
        const std::size_t length = GetFirstCharLength(text, from);
        if (marked != in) result.text += isUtf8 ? GetReplacement(text.substr(0, length)) : '?';
        marked = in;
        result.isWhole = false;
        if (!hasMoved) text.remove_prefix(length);
    }
    // Some converters hold back the last letter, because a combining mark may follow. This call returns it.
    iconv(converter, nullptr, nullptr, &out, &outLeft);
    take();
    return result;
}

bool IsAscii(std::string_view text) {
    for (const char c : text) {
        if (static_cast<unsigned char>(c) >= 0x80) return false;
    }
    return true;
}

}  // namespace

std::string ToUtf8(std::string_view text, int codePage) {
    return IsAscii(text) ? std::string(text) : Convert(text, codePage, kUtf8).text;
}

std::string FromUtf8(std::string_view utf8, int codePage) {
    return IsAscii(utf8) ? std::string(utf8) : Convert(utf8, kUtf8, codePage).text;
}

bool CanEncode(std::string_view utf8, int codePage) {
    return IsAscii(utf8) || Convert(utf8, kUtf8, codePage).isWhole;
}

std::string FoldToAscii(std::string_view text, int codePage) {
    struct Row {
        std::string_view first, last;
        // The ASCII character for `first`. The characters after `first` have the same order as in ASCII.
        char plain;
    };
    static constexpr Row kRows[] = {{"\uff01", "\uff5e", '!'}, {"\u0e50", "\u0e59", '0'}};
    std::string utf8 = ToUtf8(text, codePage);
    for (std::size_t i = 0; i < utf8.size(); ++i) {
        for (const auto& [first, last, plain] : kRows) {
            const std::string_view sign = std::string_view(utf8).substr(i, first.size());
            if (sign.size() < first.size() || sign < first || sign > last) continue;
            const int distance = (sign[1] - first[1]) * 64 + sign[2] - first[2];
            utf8.replace(i, sign.size(), 1, static_cast<char>(plain + distance));
        }
    }
    return FromUtf8(utf8, codePage);
}

bool IsLeadByte(unsigned char byte, int codePage) {
    switch (codePage) {
        case 932: return (byte >= 0x81 && byte <= 0x9f) || (byte >= 0xe0 && byte <= 0xfc);
        case 936:
        case 949:
        case 950: return byte >= 0x81 && byte <= 0xfe;
        default: return false;
    }
}

bool IsCombiningMark(unsigned char byte, int codePage) {
    const auto isOneOf = [byte](std::string_view marks) {
        return marks.find(static_cast<char>(byte)) != marks.npos;
    };
    switch (codePage) {
        case 874: return byte == 0xd1 || (byte >= 0xd3 && byte <= 0xda) || (byte >= 0xe7 && byte <= 0xee);
        case 1255: return byte >= 0xc0 && byte <= 0xd2 && !isOneOf("\xce\xd0");
        case 1256: return isOneOf("\xf0\xf1\xf2\xf3\xf5\xf6\xf8\xfa");
        case 1258: return isOneOf("\xcc\xd2\xde\xec\xf2");
        default: return false;
    }
}

}  // namespace platform
