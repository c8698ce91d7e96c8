#include "ui/text_split.h"

#include <algorithm>

#include "core/service.h"
#include "core/text_utils.h"
#include "render/fonts.h"
#include "render/texts/text_encoding.h"
#include "ui/window_mgr.h"

namespace {

// Returns the length of the colour code at the beginning of the text, or 0 if there is none.
std::size_t GetColorCodeLength(std::string_view text) {
    const bool isCode = text.size() >= kColorCodeLength && text[0] == '^' &&
                        std::ranges::all_of(text.substr(1, kColorCodeLength - 1), IsHexDigit);
    return isCode ? kColorCodeLength : 0;
}

// Goes through the letters and codes of a text, and keeps track of the active codes.
class TextScanner {
public:
    explicit TextScanner(std::string_view text) : m_text(text) {}

    bool Next() {  // Returns false at the end of the text.
        if (m_next >= m_text.size()) return false;
        m_start = m_next;
        const std::string_view rest = m_text.substr(m_start);
        m_isColor = GetColorCodeLength(rest) != 0;
        m_isScript = !m_isColor && StartsWithCharsetCode(rest);
        m_next = m_isColor ? m_start + kColorCodeLength : FindNextLetter(m_text, m_start, m_codePage);
        if (m_isColor) m_color = Piece();
        if (m_isScript) m_script = Piece();
        return true;
    }

    std::size_t Start() const { return m_start; }
    std::string_view Piece() const { return m_text.substr(m_start, m_next - m_start); }
    bool IsColor() const { return m_isColor; }
    bool IsCode() const { return m_isColor || m_isScript; }
    std::string_view Color() const { return m_color; }
    std::string_view Script() const { return m_script; }
    std::string Codes() const { return std::string(m_script).append(m_color); }

private:
    std::string_view m_text, m_color, m_script;
    std::size_t m_start = 0, m_next = 0;
    int m_codePage = g_codePage;
    bool m_isColor = false, m_isScript = false;
};

// Breaks the text whenever the next letter doesn't fit into the line, if possible after the last blank. Each
// line begins with the codes that are active there.
template <typename Fits>
std::vector<std::string> SplitIntoLines(std::string_view text, Fits fits) {
    std::vector<std::string> lines;
    std::string line, codesAfterBlank;
    // The length of the codes at the beginning of the line that were repeated from the previous one.
    std::size_t repeated = 0;
    std::size_t afterBlank = 0;  // Where the line can be broken after a blank. 0 if it has no blank.
    for (TextScanner walk(text); walk.Next();) {
        const std::string_view piece = walk.Piece();
        while (!walk.IsCode() && line.size() > repeated && !fits(std::string(line).append(piece))) {
            const std::size_t cut = afterBlank != 0 ? afterBlank : line.size();
            const std::string carried = afterBlank != 0 ? codesAfterBlank : walk.Codes();
            std::string rest = carried + line.substr(cut);
            lines.push_back(line.substr(0, cut));
            line = std::move(rest);
            repeated = carried.size();
            afterBlank = 0;
        }
        line += piece;
        if (piece != " ") continue;
        afterBlank = line.size();
        codesAfterBlank = walk.Codes();
    }
    if (line.size() > repeated) lines.push_back(std::move(line));
    return lines;
}

}  // namespace

TextColor ReadColorCode(std::string_view code) {
    return ColorFromArgb(std::stoul(std::string(code.substr(1, kColorCodeLength - 1)), nullptr, 16));
}

std::string GetActiveCodes(std::string_view text) {
    TextScanner walk(text);
    while (walk.Next()) {
    }
    return walk.Codes();
}

std::vector<ColoredRun> GetColoredRuns(std::string_view text) {
    std::vector<ColoredRun> runs(1);
    for (TextScanner walk(text); walk.Next();) {
        if (walk.IsColor())
            runs.push_back({std::string(walk.Script()), walk.Color()});
        else
            runs.back().text += walk.Piece();
    }
    return runs;
}

std::string RemoveColorCodes(std::string_view text) {
    std::string plain;
    for (TextScanner walk(text); walk.Next();) {
        if (!walk.IsColor()) plain += walk.Piece();
    }
    return plain;
}

bool IsBlankText(std::string_view text) {
    for (TextScanner walk(text); walk.Next();) {
        if (!walk.IsCode() && walk.Piece() != " ") return false;
    }
    return true;
}

int GetColoredTextWidth(std::string_view text, int fontType, int height) {
    int width = 0;
    for (const ColoredRun& run : GetColoredRuns(text))
        width += GetTextExtentDirect(run.text, fontType, height).width;
    return width;
}

std::vector<std::string> SplitTextByWidth(std::string_view text, int limit) {
    const auto longest = static_cast<std::size_t>(std::max(limit, 0));
    return SplitIntoLines(text, [&](const std::string& line) { return line.size() <= longest; });
}

std::vector<std::string> SplitColoredTextByWidth(std::string_view text, int width, int fontType, int height) {
    // Measuring text is slow, so letters that surely fit aren't measured: no byte is wider than `widest`
    // pixels.
    const int widest = std::max(1, height * 3 / 2);
    return SplitIntoLines(text, [=, fitting = std::size_t{0}](const std::string& line) mutable {
        if (line.size() <= fitting || line.back() == ' ') return true;  // A blank may be cut off at the edge.
        const int left = width - GetColoredTextWidth(line, fontType, height);
        // If this line is too long, the next call is for a new line, which has to be measured from the start.
        fitting = left < 0 ? 0 : line.size() + static_cast<std::size_t>(left / widest);
        return left >= 0;
    });
}

std::vector<std::string> SplitParagraphsByWidth(std::string_view text, int width) {
    std::vector<std::string> lines;
    std::string codes;
    while (!text.empty()) {
        const std::size_t end = std::min(text.find('\n'), text.size());
        std::string paragraph(text.substr(0, end));
        std::erase(paragraph, '\r');
        text.remove_prefix(std::min(end + 1, text.size()));
        if (paragraph.empty()) {
            lines.emplace_back();
            continue;
        }
        for (std::string& line : SplitColoredTextByWidth(codes + paragraph, width))
            lines.push_back(std::move(line));
        codes = GetActiveCodes(codes + paragraph);
    }
    return lines;
}

std::vector<std::string> SplitColoredTextByLength(std::string_view text, int limit) {
    const auto longest = static_cast<std::size_t>(std::max(limit, 0));
    return SplitIntoLines(text,
                          [&](std::string_view line) { return RemoveColorCodes(line).size() <= longest; });
}

std::string GetShortenedText(std::string_view text, int width, int fontType, int height, bool bold) {
    const auto fits = [&](const std::string& t) {
        return GetTextExtentDirect(RemoveColorCodes(t), fontType, height, bold).width <= width;
    };
    if (text.empty() || fits(std::string(text))) return std::string(text);
    std::vector<std::size_t> ends = {0};  // The end of each letter.
    for (TextScanner walk(text); walk.Next();) ends.push_back(walk.Start() + walk.Piece().size());
    const auto shortened = [&](std::size_t end) { return std::string(text.substr(0, end)).append("..."); };
    // Keep as many letters as fit together with the dots. At least the last letter is removed.
    const auto tooLong = std::partition_point(ends.begin() + 1, ends.end() - 1,
                                              [&](std::size_t end) { return fits(shortened(end)); });
    return shortened(*(tooLong - 1));
}

int ScaleByScreenHeight(int value) { return value * g_windowMgr.ScreenHeight() / 480; }
