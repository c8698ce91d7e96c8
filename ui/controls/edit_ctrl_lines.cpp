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

bool UIEditCtrl3::OnKey(int key) {
    const View view = GetView();
    const std::vector<Line> lines = SplitLines(view.text);
    const int current = FindLine(lines, view.caret);
    const int start = lines[current].start;
    const TextLine laidOut = LayOut(view.text, lines[current]);
    const int place = laidOut.PlaceOf(view.caret - start, m_aim);
    const auto moveTo = [&](int line, int place) {
        line = std::clamp(line, 0, static_cast<int>(lines.size()) - 1);
        MoveCaretTo(GetPositionIn(view.text, lines, line, place), platform::IsKeyDown(platform::kKeyShift),
                    place);
        ScrollToCaret();
    };
    constexpr int kBeforeStart = -1, kBeyondEnd = 1 << 20;
    const auto moveAcross = [&](bool toRight) {
        const bool isAtEdge = toRight ? place >= laidOut.Width() : place <= 0;
        const int next = current + (view.caret > start ? 1 : -1);
        if (!isAtEdge)
            moveTo(current, laidOut.Across(place, toRight));
        else if (next >= 0 && next < static_cast<int>(lines.size()))
            moveTo(next, next > current ? kBeforeStart : kBeyondEnd);
        return true;
    };
    switch (key) {
        case platform::kKeyEnter:
            m_typed.Type("\n");
            OnTextChanged();
            return true;
        case platform::kKeyUp: moveTo(current - 1, place); return true;
        case platform::kKeyDown: moveTo(current + 1, place); return true;
        case platform::kKeyPageUp: moveTo(current - GetVisibleLines(), place); return true;
        case platform::kKeyPageDown: moveTo(current + GetVisibleLines(), place); return true;
        case platform::kKeyHome: moveTo(current, kBeforeStart); return true;
        case platform::kKeyEnd: moveTo(current, kBeyondEnd); return true;
        case platform::kKeyLeft:
        case platform::kKeyRight: return FollowsSight(laidOut) && moveAcross(key == platform::kKeyRight);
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
