/*
 * Expands printf-like placeholders with typed values. `FormatTextArgs` copies the plain parts,
 * lets `ReadPlaceholder` parse what begins with "%", and hands the style and letter to the next
 * `TextArg`, which appends itself. The format may ask for a type that the value doesn't have, so
 * `AppendTo` picks a conversion that fits the C++ type it passes to `snprintf`.
 */
#include "render/texts/format_text.h"

#include <cmath>
#include <cstdio>

#include "render/texts/text_encoding.h"

namespace {

constexpr std::string_view kLetters = "diuxXcsfeg";
// Limits the width in a placeholder, so that the text can't become endless.
constexpr std::size_t kMaxStyle = 5;

bool IsStyle(char c) { return (c >= '0' && c <= '9') || c == '-' || c == '+' || c == '.' || c == '#'; }

struct Placeholder {
    std::string_view style;
    char letter = 0;
    std::size_t length = 0;  // Includes the "%". 0 if this is no placeholder.
};

// `text` must begin with "%". Length letters are skipped but counted, as `AppendTo` chooses its
// own: "%02lld" gives the style "02", the letter "d" and the length 6.
Placeholder ReadPlaceholder(std::string_view text) {
    std::size_t end = 1;
    while (end < text.size() && IsStyle(text[end])) ++end;
    Placeholder found;
    found.style = text.substr(1, end - 1);
    while (end < text.size() && (text[end] == 'l' || text[end] == 'h')) ++end;
    if (end == text.size() || found.style.size() > kMaxStyle || kLetters.find(text[end]) == kLetters.npos)
        return {};
    found.letter = text[end];
    found.length = end + 1;
    return found;
}

template <typename... Values>
void Print(std::string& out, std::string_view style, const char* letter, Values... values) {
    const std::string format = "%" + std::string(style) + letter;
    // The first call only measures. The second one needs a byte more for the final null, which
    // `pop_back` removes again.
    const int size = std::snprintf(nullptr, 0, format.c_str(), values...);
    if (size <= 0) return;
    const std::size_t start = out.size();
    out.resize(start + size + 1);
    std::snprintf(out.data() + start, size + 1, format.c_str(), values...);
    out.pop_back();
}

}  // namespace

void TextArg::AppendTo(std::string& out, std::string_view style, char letter) const {
    switch (m_kind) {
        case Kind::Text:
            // `m_text` need not end with a null, so it is copied for `snprintf`. Letters other
            // than "s" show it without the style.
            if (style.empty() || letter != 's')
                out += m_text;
            else
                Print(out, style, "s", std::string(m_text).c_str());
            return;
        case Kind::Number:
            if (letter == 'c')
                out += static_cast<char>(m_number);
            else if (letter == 'x' || letter == 'X')
                Print(out, style, letter == 'x' ? "x" : "X", static_cast<unsigned>(m_number));
            else if (letter == 'f')
                Print(out, style, "f", static_cast<double>(m_number));
            else
                Print(out, style, "lld", static_cast<long long>(m_number));
            return;
        // With an integer letter, the fraction is cut off first, because ".0f" alone would round:
        // 2.7 becomes "2", not "3".
        case Kind::Real:
            if (letter == 'f')
                Print(out, style, "f", m_real);
            else if (letter == 'd' || letter == 'i' || letter == 'u')
                Print(out, {}, ".0f", std::trunc(m_real));
            else
                Print(out, {}, "g", m_real);
            return;
    }
}

std::string FormatTextArgs(std::string_view format, std::span<const TextArg> args) {
    std::string out;
    while (!format.empty()) {
        const std::size_t percent = format.find('%');
        out += format.substr(0, percent);
        if (percent == format.npos) break;
        format.remove_prefix(percent);
        if (format.starts_with("%%")) {
            out += '%';
            format.remove_prefix(2);
            continue;
        }
        const Placeholder placeholder = ReadPlaceholder(format);
        if (placeholder.length == 0 || args.empty()) {
            // Only the "%" is consumed, so what follows is copied as plain text up to the next
            // "%".
            out += '%';
            format.remove_prefix(1);
            continue;
        }
        const std::size_t start = out.size();
        args.front().AppendTo(out, placeholder.style, placeholder.letter);
        args = args.subspan(1);
        format.remove_prefix(placeholder.length);
        // A character set code within the value would also apply to the rest of the format, so
        // another code is put behind the value. At the end of the format, none is needed.
        const bool endsInAnotherSet = HasCharsetCode(std::string_view(out).substr(start));
        if (endsInAnotherSet && !format.empty()) out += MakeCharsetCode();
    }
    return out;
}
