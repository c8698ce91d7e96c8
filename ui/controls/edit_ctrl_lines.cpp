// The text box with several lines.
#include <algorithm>

#include "core/mbcs.h"
#include "platform/window.h"
#include "render/texts/text_encoding.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/controls/scroll_bar.h"

// --- Splitting the text into lines

std::vector<UIEditCtrl3::Line> UIEditCtrl3::SplitLines(const std::string& text) const {
    const int room = m_width - UIScrollBar::kThickness - 2 * kMargin;
    const int length = static_cast<int>(text.size());
    const auto widthOf = [&](int from, int to) {
        return TextLine::MeasureWidth(std::string_view(text).substr(from, to - from), CodePage());
    };
    std::vector<Line> lines;
    // `afterBlank` is where the line can be wrapped. If it equals `start`, there is no blank to wrap at.
    int start = 0, afterBlank = 0;
    for (int i = 0; i < length;) {
        if (text[i] == '\n') {
            lines.push_back({start, i});
            start = afterBlank = ++i;
            continue;
        }
        int codePage = CodePage();
        const int next = static_cast<int>(FindNextLetter(text, i, codePage));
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

int UIEditCtrl3::OnScroll(const UIScroll& scroll) { return ScrollBy(scroll.ToRows(GetVisibleLines())); }

// --- Typing and moving the caret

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

void UIEditCtrl3::MoveCaretToLine(int line, int x) {
    const std::string text = GetView().text;
    const std::vector<Line> lines = SplitLines(text);
    line = std::clamp(line, 0, static_cast<int>(lines.size()) - 1);
    MoveCaretTo(GetPositionInLine(text, lines, line, x), platform::IsKeyDown(platform::kKeyShift), x);
    ScrollToCaret();
}

// Moves the caret by one letter to the left or right on the screen. At an edge of the line, the caret moves
// to another line: to the next one if the text of this line ends at that edge, or to the previous one if the
// text begins there. An empty line has the writing direction of the nearest text above it, or below it if all
// lines above are empty.
// Returns false without moving the caret if the arrow keys have to follow the order of the text (see
// `UsesVisualOrder`).
bool UIEditCtrl3::MoveCaretVisually(bool toRight) {
    const View view = GetView();
    const std::vector<Line> lines = SplitLines(view.text);
    const int current = FindLine(lines, view.caret), count = static_cast<int>(lines.size());
    const auto isEmpty = [&](int line) { return lines[line].start == lines[line].end; };
    int directionLine = current;
    while (directionLine > 0 && isEmpty(directionLine)) --directionLine;
    while (directionLine + 1 < count && isEmpty(directionLine)) ++directionLine;
    const TextLine line = LayOut(view.text, lines[directionLine]);
    if (!UsesVisualOrder(line)) return false;

    const int start = lines[current].start;
    const int x = isEmpty(current) ? 0 : line.GetCaretX(view.caret - start, m_wantedCaretX);
    const bool isAtEdge = isEmpty(current) || (toRight ? x >= line.Width() : x <= 0);
    if (!isAtEdge) {
        MoveCaretToLine(current, line.StepAcrossLetter(x, toRight));
        return true;
    }
    const bool isLeftward =
        line.GetCaretX(lines[directionLine].end - lines[directionLine].start) < line.GetCaretX(0);
    const bool goesOn = isEmpty(current) ? toRight != isLeftward : view.caret > start;
    const int next = current + (goesOn ? 1 : -1);
    // Before the first and after the last line, the caret stays, but the selection is cleared unless Shift is
    // held.
    if (next >= 0 && next < count)
        MoveCaretToLine(next, goesOn ? kLineStart : kLineEnd);
    else
        MoveCaretTo(view.caret, platform::IsKeyDown(platform::kKeyShift), x);
    return true;
}

bool UIEditCtrl3::OnKey(int key) {
    const View view = GetView();
    const std::vector<Line> lines = SplitLines(view.text);
    const int current = FindLine(lines, view.caret);
    const int x =
        LayOut(view.text, lines[current]).GetCaretX(view.caret - lines[current].start, m_wantedCaretX);
    switch (key) {
        case platform::kKeyEnter:
            m_typed.Type("\n");
            OnTextChanged();
            return true;
        case platform::kKeyUp: MoveCaretToLine(current - 1, x); return true;
        case platform::kKeyDown: MoveCaretToLine(current + 1, x); return true;
        case platform::kKeyPageUp: MoveCaretToLine(current - GetVisibleLines(), x); return true;
        case platform::kKeyPageDown: MoveCaretToLine(current + GetVisibleLines(), x); return true;
        case platform::kKeyHome: MoveCaretToLine(current, kLineStart); return true;
        case platform::kKeyEnd: MoveCaretToLine(current, kLineEnd); return true;
        case platform::kKeyLeft:
        case platform::kKeyRight: return MoveCaretVisually(key == platform::kKeyRight);
        default: return false;
    }
}

// Returns the position in the text that is nearest to `x` in this line. At the end of a wrapped line, returns
// the position before its last character. The position after it is also the start of the next line, and the
// caret would appear there.
int UIEditCtrl3::GetPositionInLine(const std::string& text, const std::vector<Line>& lines, int line,
                                   int x) const {
    const int start = lines[line].start;
    const int position = start + LayOut(text, lines[line]).PositionAt(x);
    const bool isNext = line + 1 < static_cast<int>(lines.size()) && position == lines[line + 1].start;
    return isNext && position > start ? static_cast<int>(PrevChar(text, position, CodePage())) : position;
}

int UIEditCtrl3::GetPositionAt(int x, int y) const {
    const std::string text = GetView().text;
    const std::vector<Line> lines = SplitLines(text);
    const int line = m_firstLine + (y < 0 ? -1 : y / kLineHeight);
    return GetPositionInLine(text, lines, std::clamp(line, 0, static_cast<int>(lines.size()) - 1),
                             x - kMargin);
}

void UIEditCtrl3::OnMouseMove(int x, int y) {
    UIEditCtrl::OnMouseMove(x, y);
    if (y < 0 || y >= m_height) ScrollToCaret();
}

// --- Drawing

void UIEditCtrl3::OnDraw() {
    DrawBackground();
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
