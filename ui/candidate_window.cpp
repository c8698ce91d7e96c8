/*
 * Shows one page of up to nine candidates, numbered from 1. ShowFor copies the page's text, fits
 * the window to it and places it; OnDraw paints the copied lines over the bar that marks the
 * chosen one.
 */
#include "ui/candidate_window.h"

#include <algorithm>

#include "platform/window.h"
#include "render/texts/text_encoding.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kRowsPerPage = 9;
constexpr int kCandidateHeight = 16;
constexpr int kCandidateMargin = 3;

}  // namespace

void UICandidateWnd::OnDraw() {
    FillBox(0, 0, m_width, m_height, kWhite);
    DrawBox(0, 0, m_width, m_height, Rgb(0x80, 0x80, 0x80));
    FillBox(1, kCandidateMargin + m_chosen * kCandidateHeight, m_width - 2, kCandidateHeight,
            GetColorChip(6, 2));
    int y = kCandidateMargin + 2;
    for (const std::string& line : m_lines) {
        DrawString(kCandidateMargin, y, line);
        y += kCandidateHeight;
    }
}

void UICandidateWnd::ShowFor(const UIWindow* entry, const platform::Event& list) {
    // With index 13 of 20 chosen, the page holds indices 9 to 17 and `m_chosen` becomes 4.
    const int first = list.chosen / kRowsPerPage * kRowsPerPage;
    const int last = std::min(first + kRowsPerPage, static_cast<int>(list.candidates.size()));
    m_chosen = list.chosen - first;
    m_lines.clear();
    int width = 40;
    for (int i = first; i < last; ++i) {
        m_lines.push_back(std::to_string(i - first + 1) + " " + TextFromUtf8(list.candidates[i]));
        width = std::max(width, GetTextWidth(m_lines.back()) + 2 * kCandidateMargin);
    }
    Resize(width, static_cast<int>(m_lines.size()) * kCandidateHeight + 2 * kCandidateMargin);
    Invalidate();
    int x = 0, y = 0;
    if (entry != nullptr) {
        entry->GetGlobalCoor(x, y);
        const int below = y + entry->Height();
        // Opens above the text box if there is no room below. This needs the new height, so Resize
        // comes first.
        y = below + m_height <= g_windowMgr.ScreenHeight() ? below : y - m_height;
    }
    // The inner max keeps the upper bound at 0 or more, as std::clamp requires, when the list is
    // wider than the screen.
    Move(std::clamp(x, 0, std::max(0, g_windowMgr.ScreenWidth() - m_width)), y);
}
