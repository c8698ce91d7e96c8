#include "ui/text_split.h"

#include <algorithm>

#include "core/mbcs.h"
#include "core/service.h"
#include "core/text_utils.h"
#include "render/fonts.h"
#include "ui/window_mgr.h"

namespace {

// Of the code that the text begins with; 0: none.
std::size_t ColorCodeLength(std::string_view text) {
    const bool isCode = text.size() >= kColorCodeLength && text[0] == '^' &&
                        std::ranges::all_of(text.substr(1, kColorCodeLength - 1), IsHexDigit);
    return isCode ? kColorCodeLength : 0;
}

std::size_t CharsetCodeLength(std::string_view text) {
    return StartsWithCharsetCode(text) ? kCharsetCodeLength : 0;
}

// Begins a new line, after the last blank where there is one, whenever the next character would not fit. The
// last code before the break is repeated at the start of the new line.
template <typename CodeLength, typename Fits>
std::vector<std::string> Split(std::string_view text, CodeLength codeLength, Fits fits) {
    std::vector<std::string> lines;
    std::string line, code;      // the code is the one in force
    std::size_t repeated = 0;    // the length of the code that the line was given
    std::size_t afterBlank = 0;  // where the line may be broken; 0: nowhere
    std::string codeAfterBlank;
    for (std::size_t i = 0; i < text.size();) {
        const std::size_t length = codeLength(text.substr(i));
        const std::size_t next = length != 0 ? i + length : NextChar(text, i, g_codePage);
        const std::string character(text.substr(i, next - i));
        if (length == 0 && line.size() > repeated && !fits(line + character)) {
            const std::size_t cut = afterBlank != 0 ? afterBlank : line.size();
            const std::string& carried = afterBlank != 0 ? codeAfterBlank : code;
            std::string rest = carried + line.substr(cut);
            lines.push_back(line.substr(0, cut));
            line = std::move(rest);
            repeated = carried.size();
            afterBlank = 0;
            continue;
        }
        line += character;
        if (length != 0) code = character;
        if (character == " ") {
            afterBlank = line.size();
            codeAfterBlank = code;
        }
        i = next;
    }
    if (line.size() > repeated) lines.push_back(std::move(line));
    return lines;
}

}  // namespace

std::size_t FindColorCode(std::string_view text) {
    for (std::size_t i = 0; i < text.size(); i = NextChar(text, i, g_codePage)) {
        if (ColorCodeLength(text.substr(i)) != 0) return i;
    }
    return text.size();
}

std::uint32_t ReadColorCode(std::string_view code) {
    const auto rgb = std::stoul(std::string(code.substr(1, kColorCodeLength - 1)), nullptr, 16);
    return Rgb(rgb >> 16 & 0xff, rgb >> 8 & 0xff, rgb & 0xff);
}

std::string GetLastColorCode(std::string_view text) {
    std::string last;
    for (std::size_t code = FindColorCode(text); code < text.size(); code = FindColorCode(text)) {
        last = text.substr(code, kColorCodeLength);
        text.remove_prefix(code + kColorCodeLength);
    }
    return last;
}

std::string WithoutColorCodes(std::string_view text) {
    std::string plain;
    while (!text.empty()) {
        const std::size_t code = FindColorCode(text);
        plain += text.substr(0, code);
        text.remove_prefix(std::min(code + kColorCodeLength, text.size()));
    }
    return plain;
}

int GetColoredTextWidth(std::string_view text, int fontType, int height) {
    int width = 0;
    while (!text.empty()) {
        const std::size_t code = FindColorCode(text);
        width += GetTextExtentDirect(text.substr(0, code), fontType, height).width;
        text.remove_prefix(std::min(code + kColorCodeLength, text.size()));
    }
    return width;
}

std::vector<std::string> SplitTextByWidth(std::string_view text, int limit) {
    const auto longest =
        std::max<std::size_t>(static_cast<std::size_t>(std::max(limit, 0)), kCharsetCodeLength + 2);
    return Split(text, CharsetCodeLength, [&](const std::string& line) { return line.size() <= longest; });
}

std::vector<std::string> SplitColoredTextByWidth(std::string_view text, int width, int fontType, int height) {
    // Measuring is slow. No byte is wider than this, so the room that is left tells how many more need none.
    const int widest = std::max(1, height * 3 / 2);
    return Split(text, ColorCodeLength, [=, fitting = std::size_t{0}](const std::string& line) mutable {
        if (line.size() <= fitting) return true;
        const int left = width - GetColoredTextWidth(line, fontType, height);
        fitting =
            left < 0 ? 0 : line.size() + static_cast<std::size_t>(left / widest);  // 0: a new line follows
        return left >= 0;
    });
}

std::vector<std::string> SplitColoredTextByLength(std::string_view text, int limit) {
    return Split(text, ColorCodeLength, [&](std::string_view line) {
        std::size_t length = line.size();
        for (std::size_t code = FindColorCode(line); code < line.size(); code = FindColorCode(line)) {
            length -= kColorCodeLength;
            line.remove_prefix(code + kColorCodeLength);
        }
        return length <= static_cast<std::size_t>(std::max(limit, 0));
    });
}

std::string GetShortenedText(std::string_view text, int width, int fontType, int height, bool bold) {
    const auto fits = [&](const std::string& t) {
        return GetTextExtentDirect(t, fontType, height, bold).width <= width;
    };
    if (text.empty() || fits(std::string(text))) return std::string(text);
    std::vector<std::size_t> ends = {0};  // of the characters
    while (ends.back() < text.size()) ends.push_back(NextChar(text, ends.back(), g_codePage));
    const auto shortened = [&](std::size_t end) { return std::string(text.substr(0, end)).append("..."); };
    // The first end is taken in any case, and the last one leaves nothing away.
    const auto tooLong = std::partition_point(ends.begin() + 1, ends.end() - 1,
                                              [&](std::size_t end) { return fits(shortened(end)); });
    return shortened(*(tooLong - 1));
}

int ScaleByScreenHeight(int value) { return value * g_windowMgr.ScreenHeight() / 480; }
