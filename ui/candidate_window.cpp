#include "ui/candidate_window.h"

#include <algorithm>

#include "render/texts/language.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kCandidateHeight = 16;
constexpr int kCandidateMargin = 3;

}  // namespace

std::vector<std::string> UICandidateWnd::GetPage(int& selected) const {
    constexpr int kPage = CLanguage::kCandidatePage;
    const int chosen = g_language->GetSelectedCandidate();
    const int first = chosen / kPage * kPage;
    const int last = std::min(first + kPage, g_language->GetCandidateCount());
    std::vector<std::string> lines;
    for (int i = first; i < last; ++i)
        lines.push_back(std::to_string(i - first + 1) + " " + g_language->GetCandidate(i));
    selected = chosen - first;
    return lines;
}

void UICandidateWnd::OnDraw() {
    int selected = 0;
    const auto lines = GetPage(selected);
    FillBox(0, 0, m_width, m_height, 0xffffff);
    DrawBox(0, 0, m_width, m_height, 0x808080);
    FillBox(1, kCandidateMargin + selected * kCandidateHeight, m_width - 2, kCandidateHeight,
            GetColorChip(6, 2));
    int y = kCandidateMargin + 2;
    for (const std::string& line : lines) {
        DrawString(kCandidateMargin, y, line);
        y += kCandidateHeight;
    }
}

void UICandidateWnd::ShowFor(const UIWindow* entry) {
    int selected = 0;
    const auto lines = GetPage(selected);
    int width = 40;
    for (const std::string& line : lines) width = std::max(width, GetTextWidth(line) + 2 * kCandidateMargin);
    Resize(width, static_cast<int>(lines.size()) * kCandidateHeight + 2 * kCandidateMargin);
    int x = 0, y = 0;
    if (entry != nullptr) {
        entry->GetGlobalCoor(x, y);
        const int below = y + entry->Height();
        y = below + m_height <= g_windowMgr.ScreenHeight() ? below : y - m_height;
    }
    Move(std::clamp(x, 0, std::max(0, g_windowMgr.ScreenWidth() - m_width)), y);
}
