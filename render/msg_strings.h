// Every text that the program shows of its own accord, by number, in the service's language.
#pragma once

#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

inline constexpr int kMsgStringCount = 1955;

void LoadMsgStringTable();

// Never null. Good until the table is loaded again; for a number outside the table until the next such call.
const char* MsgStr(int number);
// The same without a character-set code; the number must be in the table.
const char* GetMsgStringRaw(int number);

// A value for one placeholder.
class MsgArg {
public:
    template <std::integral T>
    MsgArg(T value) : m_kind(std::is_signed_v<T> ? Kind::Signed : Kind::Unsigned), m_number(value) {}
    MsgArg(double value) : m_kind(Kind::Real), m_real(value) {}
    MsgArg(const char* text) : m_text(text ? text : "") {}
    MsgArg(std::string_view text) : m_text(text) {}
    MsgArg(const std::string& text) : m_text(text) {}

    void AppendTo(std::string& out, std::string_view placeholder) const;

private:
    enum class Kind { Text, Signed, Unsigned, Real };
    Kind m_kind = Kind::Text;
    std::int64_t m_number = 0;
    double m_real = 0;
    std::string_view m_text;
};

// Fills in "%d", "%s", "%.1f", "%02d"... from left to right. Texts come from data files, so nothing in them
// can do harm: a placeholder takes whatever value is next, and one without a value stays as it stands.
std::string FormatText(std::string_view format, std::span<const MsgArg> args);

template <typename... Args>
std::string FormatText(std::string_view format, const Args&... args) {
    const MsgArg values[] = {MsgArg(args)..., MsgArg("")};
    return FormatText(format, std::span<const MsgArg>(values, sizeof...(args)));
}

// `FormatMsg(1936, name, count)`: the text of that number with its placeholders filled in.
template <typename... Args>
std::string FormatMsg(int number, const Args&... args) {
    return FormatText(MsgStr(number), args...);
}

// A message such as "%m/%d %H:%M" with a local time (seconds since 1970) filled in.
std::string FormatMsgTime(int number, std::int64_t time);
