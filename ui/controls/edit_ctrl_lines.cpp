// The entry of several lines.
#include <algorithm>

#include "core/mbcs.h"
#include "platform/window.h"
#include "render/texts/letters.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/controls/scroll_bar.h"

// --- Lines

std::vector<UIEditCtrl3::Line> UIEditCtrl3::SplitLines(const std::string& text) const {
    const int room = m_width - UIScrollBar::kThickness - 2 * kMargin;
    const int length = static_cast<int>(text.size());
    const auto widthOf = [&](int from, int to) {
        return TextLine::WidthOf(std::string_view(text).substr(from, to - from), CodePage());
    };
    std::vector<Line> lines;
    int start = 0, afterBlank = 0;  // where the line may be broken; `start`: nowhere
    for (int i = 0; i < length;) {
        if (text[i] == '\n') {
            lines.push_back({start, i});
            start = afterBlank = ++i;
            continue;
        }
        int codePage = CodePage();
        const int next = static_cast<int>(NextLetter(text, i, codePage));
        if (i > start && widthOf(start, next) > room) {
            const int end = afterBlank > start ? afterBlank : i;
            lines.push_back({start, end});
            start = afterBlank = i = end;
            continue;
        }
        if (text[i] == ' ') afterBlank = next;
        i = next;
    }
    lines.push_back({start, length});
    return lines;
}

int UIEditCtrl3::FindLine(const std::vector<Line>& lines, int position) {
    const auto after = std::ranges::upper_bound(lines, position, {}, &Line::start);
    return std::max(0, static_cast<int>(after - lines.begin()) - 1);
}

TextLine UIEditCtrl3::LayOut(const std::string& text, const Line& line) const {
    return {std::string_view(text).substr(line.start, line.end - line.start), CodePage()};
}

// --- Scrolling

void UIEditCtrl3::OnCreate(int width, int height) {
    m_scrollBar = NewChild<UIScrollBar>(width - UIScrollBar::kThickness, 0, UIScrollBar::kThickness, height);
}

void UIEditCtrl3::Resize(int width, int height) {
    UIEditCtrl::Resize(width, height);
    if (m_scrollBar == nullptr) return;
    m_scrollBar->SetLength(height);
    m_scrollBar->Move(width - UIScrollBar::kThickness, 0);
}

void UIEditCtrl3::UpdateScrollBar(const std::vector<Line>& lines) {
    const int total = static_cast<int>(lines.size());
    const int last = std::max(0, total - GetVisibleLines());
    m_firstLine = std::clamp(m_firstLine, 0, last);
    if (m_scrollBar == nullptr) return;
    m_scrollBar->SetRange(last, GetVisibleLines(), total);
    m_scrollBar->SetPos(m_firstLine);
}

int UIEditCtrl3::ScrollBy(int lines) {
    const int before = m_firstLine;
    m_firstLine += lines;
    UpdateScrollBar(SplitLines(GetView().text));
    Invalidate();
    return m_firstLine - before;
}

void UIEditCtrl3::OnWheel(int delta) { ScrollBy(GetWheelRows(delta, GetVisibleLines())); }

int UIEditCtrl3::OnScroll(const UIScroll& scroll) { return ScrollBy(scroll.Rows(GetVisibleLines())); }

// --- Typing

void UIEditCtrl3::OnTextChanged() {
    UIEditCtrl::OnTextChanged();
    ScrollToCaret();
}

void UIEditCtrl3::ScrollToCaret() {
    const View view = GetView();
    const std::vector<Line> lines = SplitLines(view.text);
    const int line = FindLine(lines, view.caret);
    m_firstLine = std::clamp(m_firstLine, line - GetVisibleLines() + 1, line);
    UpdateScrollBar(lines);
}

void UIEditCtrl3::MoveToLine(int line, int place) {
    const std::string text = GetView().text;
    const std::vector<Line> lines = SplitLines(text);
    line = std::clamp(line, 0, static_cast<int>(lines.size()) - 1);
    MoveCaretTo(GetPositionIn(text, lines, line, place), platform::IsKeyDown(platform::kKeyShift), place);
    ScrollToCaret();
}

// An arrow leads to the letter that lies there, and over the edge to the line that the text comes from or
// goes on in. An empty line has the direction of the text above it; the first ones have that of the text
// below.
bool UIEditCtrl3::MoveAcross(bool toRight) {
    const View view = GetView();
    const std::vector<Line> lines = SplitLines(view.text);
    const int current = FindLine(lines, view.caret), count = static_cast<int>(lines.size());
    const auto isEmpty = [&](int line) { return lines[line].start == lines[line].end; };
    int told = current;
    while (told > 0 && isEmpty(told)) --told;
    while (told + 1 < count && isEmpty(told)) ++told;
    const TextLine line = LayOut(view.text, lines[told]);
    if (!FollowsSight(line)) return false;

    const int start = lines[current].start;
    const int place = isEmpty(current) ? 0 : line.PlaceOf(view.caret - start, m_aim);
    const bool isAtEdge = isEmpty(current) || (toRight ? place >= line.Width() : place <= 0);
    if (!isAtEdge) {
        MoveToLine(current, line.Across(place, toRight));
        return true;
    }
    const bool isLeftward = line.PlaceOf(lines[told].end - lines[told].start) < line.PlaceOf(0);
    const bool goesOn = isEmpty(current) ? toRight != isLeftward : view.caret > start;
    const int next = current + (goesOn ? 1 : -1);
    if (next >= 0 && next < count)
        MoveToLine(next, goesOn ? kLineStart : kLineEnd);
    else
        MoveCaretTo(view.caret, platform::IsKeyDown(platform::kKeyShift),
                    place);  // what was selected is left
    return true;
}

bool UIEditCtrl3::OnKey(int key) {
    const View view = GetView();
    const std::vector<Line> lines = SplitLines(view.text);
    const int current = FindLine(lines, view.caret);
    const int place = LayOut(view.text, lines[current]).PlaceOf(view.caret - lines[current].start, m_aim);
    switch (key) {
        case platform::kKeyEnter:
            m_typed.Type("\n");
            OnTextChanged();
            return true;
        case platform::kKeyUp: MoveToLine(current - 1, place); return true;
        case platform::kKeyDown: MoveToLine(current + 1, place); return true;
        case platform::kKeyPageUp: MoveToLine(current - GetVisibleLines(), place); return true;
        case platform::kKeyPageDown: MoveToLine(current + GetVisibleLines(), place); return true;
        case platform::kKeyHome: MoveToLine(current, kLineStart); return true;
        case platform::kKeyEnd: MoveToLine(current, kLineEnd); return true;
        case platform::kKeyLeft:
        case platform::kKeyRight: return MoveAcross(key == platform::kKeyRight);
        default: return false;
    }
}

// The end of a line that was broken without a blank or line end is the start of the next one: there the caret
// stays one character before it.
int UIEditCtrl3::GetPositionIn(const std::string& text, const std::vector<Line>& lines, int line,
                               int place) const {
    const int start = lines[line].start;
    const int position = start + LayOut(text, lines[line]).PositionAt(place);
    const bool isNext = line + 1 < static_cast<int>(lines.size()) && position == lines[line + 1].start;
    return isNext && position > start ? static_cast<int>(PrevChar(text, position, CodePage())) : position;
}

int UIEditCtrl3::GetPositionAt(int x, int y) const {
    const std::string text = GetView().text;
    const std::vector<Line> lines = SplitLines(text);
    const int line = m_firstLine + (y < 0 ? -1 : y / kLineHeight);
    return GetPositionIn(text, lines, std::clamp(line, 0, static_cast<int>(lines.size()) - 1), x - kMargin);
}

void UIEditCtrl3::OnMouseMove(int x, int y) {
    UIEditCtrl::OnMouseMove(x, y);
    if (y < 0 || y >= m_height) ScrollToCaret();
}

// --- Its look

void UIEditCtrl3::OnDraw() {
    DrawBack();
    const View view = GetView();
    const std::vector<Line> lines = SplitLines(view.text);
    UpdateScrollBar(lines);
    const int caretLine = FindLine(lines, view.caret);
    const int end = std::min(m_firstLine + GetVisibleLines(), static_cast<int>(lines.size()));
    for (int i = m_firstLine; i < end; ++i) {
        const int y = (i - m_firstLine) * kLineHeight + 2;
        DrawLine(view, lines[i].start, lines[i].end, kMargin, y, i == caretLine);
    }
}
