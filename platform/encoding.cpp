#include "platform/encoding.h"

#include <iconv.h>

#include <algorithm>
#include <cerrno>
#include <map>
#include <mutex>

namespace platform {

namespace {

std::string EncodingName(int codePage) {
    return codePage == 65001 ? "UTF-8" : "CP" + std::to_string(codePage);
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

// One converter a pair of encodings, kept for the whole run. Texts are short: the lock costs nothing.
std::string Convert(std::string_view text, const std::string& from, const std::string& to) {
    static std::mutex lock;
    static std::map<std::pair<std::string, std::string>, Converter> converters;
    const std::lock_guard guard(lock);
    const Converter& opened = converters.try_emplace({from, to}, from, to).first->second;
    if (!opened.IsOpen()) return std::string(text);
    const iconv_t converter = opened.Handle();

    iconv(converter, nullptr, nullptr, nullptr, nullptr);
    std::string result;
    result.reserve(text.size() * 2);
    char* in = const_cast<char*>(text.data());
    std::size_t inLeft = text.size();
    char buffer[512];
    for (bool isDone = false; !isDone;) {
        // Some converters hold a letter back, for a mark may follow it: the last call asks for that.
        isDone = inLeft == 0;
        char* out = buffer;
        std::size_t outLeft = sizeof buffer;
        const std::size_t done = iconv(converter, isDone ? nullptr : &in, &inLeft, &out, &outLeft);
        result.append(buffer, out);
        if (done != static_cast<std::size_t>(-1) || errno == E2BIG) continue;
        // A character that can't be converted: skip it whole where it is UTF-8, else byte by byte.
        result += '?';
        do {
            ++in;
            --inLeft;
        } while (inLeft > 0 && from == "UTF-8" && (static_cast<unsigned char>(*in) & 0xc0) == 0x80);
    }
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
    return IsAscii(text) ? std::string(text) : Convert(text, EncodingName(codePage), "UTF-8");
}

std::string FromUtf8(std::string_view utf8, int codePage) {
    return IsAscii(utf8) ? std::string(utf8) : Convert(utf8, "UTF-8", EncodingName(codePage));
}

bool HasAllOf(std::string_view utf8, int codePage) {
    return std::ranges::count(FromUtf8(utf8, codePage), '?') == std::ranges::count(utf8, '?');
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

}  // namespace platform
