// Fills in the placeholders of texts that come from data files.
#pragma once

#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

// A value for one placeholder. A string is not copied, so it must exist as long as this object.
class TextArg {
public:
    TextArg(std::integral auto value) : m_kind(Kind::Number), m_number(static_cast<std::int64_t>(value)) {}
    TextArg(double value) : m_kind(Kind::Real), m_real(value) {}
    TextArg(const char* text) : m_text(text ? text : "") {}
    TextArg(std::string_view text) : m_text(text) {}
    TextArg(const std::string& text) : m_text(text) {}

    // `style` is the part between "%" and the letter, such as "02".
    void AppendTo(std::string& out, std::string_view style, char letter) const;

private:
    enum class Kind { Text, Number, Real };
    Kind m_kind = Kind::Text;
    std::int64_t m_number = 0;
    double m_real = 0;
    std::string_view m_text;
};

// Replaces placeholders such as "%d", "%s", "%02d" and "%.1f" by the values, from left to right. Each value
// is shown according to its own type, even if the letter asks for another one. Placeholders without a value
// stay as they are, and so does a single "%".
std::string FormatTextArgs(std::string_view format, std::span<const TextArg> args);

template <typename... Args>
std::string FormatText(std::string_view format, const Args&... args) {
    if constexpr (sizeof...(args) == 0) {
        return FormatTextArgs(format, {});
    } else {
        const TextArg values[] = {TextArg(args)...};
        return FormatTextArgs(format, values);
    }
}
