/*
 * Measures a line of text once, then answers where its letters and the caret are on the screen.
 * The constructor fills `m_letters`, and the const methods only read it. The letters must be
 * sorted by `byte` for the binary search in `GetCaretX`, but their places on the screen may jump
 * back and forth. A letter written from right to left has a `begin` greater than its `end`.
 */
#include "ui/controls/text_line.h"

#include <algorithm>
#include <cstdlib>

#include "render/fonts.h"
#include "render/texts/char_sets.h"

namespace {

CDCHelper GetTextBoxFont() {
    CDCHelper font;
    font.SetFont(0, 12);
    return font;
}

}  // namespace

int TextLine::MeasureWidth(std::string_view letters, int codePage) {
    return GetTextBoxFont().GetTextExtentW(letters, CodePageToCharset(codePage)).width;
}

TextLine::TextLine(std::string_view letters, int codePage)
    : m_letters(GetTextBoxFont().LayOutLetters(letters, CodePageToCharset(codePage))),
      m_length(static_cast<int>(letters.size())),
      m_width(MeasureWidth(letters, codePage)) {}

// By default, the caret stands at the end of the previous letter, because the next typed letter most likely
// has the same writing direction.
int TextLine::GetCaretX(int position, std::optional<int> wantedX) const {
    if (m_letters.empty()) return 0;
    // For a position inside a letter of several bytes, this finds the letter after it, so the
    // caret goes to the end of the letter that contains the position.
    const auto next = std::ranges::lower_bound(m_letters, position, {}, &platform::Font::Letter::byte);
    if (next == m_letters.begin()) return next->begin;
    const int end = std::prev(next)->end;
    // If the previous letter ends at 30 and the next begins at 60, a click at 50 gives 60. At
    // equal distances, `end` wins.
    const bool isAtNext =
        wantedX && next != m_letters.end() && std::abs(next->begin - *wantedX) < std::abs(end - *wantedX);
    return isAtNext ? next->begin : end;
}

bool TextLine::HasRightToLeft() const {
    return std::ranges::any_of(m_letters, [](const auto& letter) { return letter.begin > letter.end; });
}

int TextLine::StepAcrossLetter(int x, bool toRight) const {
    if (!toRight) return FindPreviousLetterEdge(x);
    int edge = m_width;
    for (const auto& [byte, begin, end] : m_letters) {
        const int right = std::max(begin, end);
        if (right > x) edge = std::min(edge, right);
    }
    // One pixel inside the letter, so that `PositionAt` finds this letter and not its right
    // neighbour.
    return edge - 1;
}

TextLine::Segment TextLine::GetRangeToShow(int caret) const {
    int left = GetCaretX(caret), right = left;
    // Leading letters from 20 to 12 and from 12 to 5 give the range 5 to 20.
    for (auto letter = m_letters.begin(); caret == 0 && letter != m_letters.end(); ++letter) {
        if (letter->begin <= letter->end) break;
        left = letter->end;
    }
    for (auto letter = m_letters.rbegin(); caret == m_length && letter != m_letters.rend(); ++letter) {
        if (letter->begin <= letter->end) break;
        right = letter->begin;
    }
    return {left, right};
}

int TextLine::PositionAt(int x) const {
    if (x < 0) return 0;
    for (std::size_t i = 0; i < m_letters.size(); ++i) {
        const auto [byte, begin, end] = m_letters[i];
        if (x < std::min(begin, end) || x >= std::max(begin, end)) continue;
        const bool isLeftHalf = x < (begin + end) / 2;
        // The half at `begin` belongs to the position before the letter. For a letter from 20 to
        // 10, `x` = 17 gives its own byte, and 12 gives the next letter's.
        if (isLeftHalf == (begin < end)) return byte;
        return i + 1 < m_letters.size() ? m_letters[i + 1].byte : m_length;
    }
    return m_length;
}

int TextLine::FindNextLetterEdge(int x) const {
    int edge = m_width;
    // The letters aren't in screen order, so the search can't stop at the first match.
    for (const auto& [byte, begin, end] : m_letters) {
        const int left = std::min(begin, end);
        if (left >= x) edge = std::min(edge, left);
    }
    return edge;
}

int TextLine::FindPreviousLetterEdge(int x) const {
    int edge = 0;
    for (const auto& [byte, begin, end] : m_letters) {
        const int left = std::min(begin, end);
        if (left < x) edge = std::max(edge, left);
    }
    return edge;
}

std::vector<TextLine::Segment> TextLine::GetSegments(int start, int end) const {
    std::vector<Segment> parts;
    for (const auto& letter : m_letters) {
        if (letter.byte < start || letter.byte >= end) continue;
        const auto [left, right] = std::minmax(letter.begin, letter.end);
        // Letters at 0–8, 8–16, 40–32 and 32–24 become the segments 0–16 and 24–40.
        if (!parts.empty() && parts.back().right == left)
            parts.back().right = right;
        else if (!parts.empty() && parts.back().left == right)
            parts.back().left = left;
        else
            parts.push_back({left, right});
    }
    return parts;
}
