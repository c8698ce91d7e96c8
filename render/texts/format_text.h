// Fills in texts that come from data files.
#pragma once

#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

// A value for one placeholder. Points to its text.
class TextArg {
public:
    TextArg(std::integral auto value) : m_kind(Kind::Number), m_number(static_cast<std::int64_t>(value)) {}
    TextArg(double value) : m_kind(Kind::Real), m_real(value) {}
    TextArg(const char* text) : m_text(text ? text : "") {}
    TextArg(std::string_view text) : m_text(text) {}
    TextArg(const std::string& text) : m_text(text) {}

    // `style` is what stands between "%" and the letter, such as "02".
    void AppendTo(std::string& out, std::string_view style, char letter) const;

private:
    enum class Kind { Text, Number, Real };
    Kind m_kind = Kind::Text;
    std::int64_t m_number = 0;
    double m_real = 0;
    std::string_view m_text;
};

// "%d", "%s", "%02d", "%.1f"... take the values from left to right, each shown as what it is even where the
// letter asks for something else. What has no value left stays as it stands, and so does a lone "%".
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
