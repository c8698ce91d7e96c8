#include "windows/login/notice_wnd.h"

#include <algorithm>
#include <cstdint>

#include "core/mbcs.h"
#include "core/service.h"
#include "platform/files.h"
#include "ui/controls/scroll_bar.h"
#include "ui/controls/static_ctrl.h"
#include "ui/focus.h"
#include "ui/item_frame.h"
#include "ui/window_mgr.h"
#include "windows/button_sound.h"
#include "windows/login/login_wnd.h"

namespace {

constexpr char kNoticeFile[] = "notice_patch.txt";  // Written by the launcher. A line with "^" ends a page.
// A copy of the notice that was shown last.
constexpr char kShownNoticeFile[] = "notice_check.txt";
// One byte: the number of the line at which the notice begins next time, or `kReadAll`.
constexpr char kReadingPositionFile[] = "notice_read.txt";
constexpr char kNoNotice[] = "공지사항파일없음";
constexpr int kReadAll = 255;
// The largest line number that can be saved, because 255 is `kReadAll`. If the player has read further than
// this, the notice begins here next time, and the player sees some lines again.
constexpr int kMaxSavedLine = 254;

constexpr int kIdNext = 162;
constexpr int kIdBack = 190;
constexpr int kWheelLines = 6;

std::string ReadText(const char* name) {
    const auto bytes = platform::ReadWholeFile(name);
    return bytes ? std::string(bytes->begin(), bytes->end()) : std::string();
}

int LoadLastReadLine() {
    const std::string place = ReadText(kReadingPositionFile);
    return place.empty() ? 0 : static_cast<unsigned char>(place[0]);
}

void SaveLastReadLine(int line) {
    const auto byte = static_cast<std::uint8_t>(line);
    platform::WriteWholeFile(kReadingPositionFile, {&byte, 1});
}

}  // namespace

bool UINoticeWnd::s_wasShown = false;

bool UINoticeWnd::HasNotices() {
    if (s_wasShown) return false;
    if (!platform::FileOrFolderExists(kNoticeFile)) {
        for (const char* name : {kNoticeFile, kShownNoticeFile}) platform::WriteWholeFile(name, kNoNotice);
        SaveLastReadLine(kReadAll);  // There is nothing to read, so the window doesn't open.
        return false;
    }
    return ReadText(kNoticeFile) != ReadText(kShownNoticeFile) || LoadLastReadLine() != kReadAll;
}

// Takes the focus, so that Enter closes the notice even if a text box below it had the focus.
UINoticeWnd::UINoticeWnd() { g_windowMgr.Focus().Set(this); }

void UINoticeWnd::OnCreate(int width, int height) {
    s_wasShown = true;
    const std::string notice = ReadText(kNoticeFile);
    if (notice != ReadText(kShownNoticeFile)) {
        SaveLastReadLine(0);
        platform::WriteWholeFile(kShownNoticeFile, notice);
    }
    SplitPages(notice);

    AddBarButton(kIdOk, 66, "btn_ok");
    AddBarButton(kIdBack, 356, "btn_back");
    AddBarButton(kIdNext, 306, "btn_next");
    m_okId = kIdOk;
    // Each label is higher than the distance between two lines. Otherwise the letters of some fonts would be
    // cut off at the bottom.
    constexpr int kLineDistance = 18, kLineHeight = 20;
    for (int i = 0; i < kLabels; ++i) {
        m_labels[i] = NewChild<UIStaticText>(30, 22 + kLineDistance * i, 540, kLineHeight);
        m_labels[i]->SetFont(0, 16);
    }
    m_scrollBar = NewChild<UIScrollBar>(width - 17, 18, UIScrollBar::kThickness, height - 48);
    ScrollBy(LoadLastReadLine());
}

void UINoticeWnd::OnDestroy() {
    if (auto* login = g_windowMgr.GetWindow<UILoginWnd>(kLoginWnd)) login->TakeFocus();
}

void UINoticeWnd::SplitPages(const std::string& text) {
    int start = 0;
    for (std::size_t i = 0; i < text.size();) {
        const std::size_t end = std::min(text.find('\n', i), text.size());
        std::string line = text.substr(i, end - i);
        std::erase(line, '\r');
        i = end + 1;
        const int count = static_cast<int>(m_lines.size());
        if (::Contains(line, "^", g_codePage)) {
            m_pages.push_back({start, count});
            start = count;
        } else {
            m_lines.push_back(std::move(line));
        }
    }
    const int count = static_cast<int>(m_lines.size());
    if (m_pages.empty() || start < count) m_pages.push_back({start, count});
}

// --- Pages and scrolling

int UINoticeWnd::GetLastTopLine() const {
    return std::max(m_pages[m_page].end - kLabels, m_pages[m_page].start);
}

void UINoticeWnd::GoToPage(int page) {
    if (page < 0 || page >= static_cast<int>(m_pages.size())) return;
    m_page = page;
    m_currentLine = m_pages[page].start;
    ShowPage();
}

int UINoticeWnd::ScrollBy(int lines) {
    const int before = m_currentLine;
    m_currentLine = std::clamp(m_currentLine + lines, m_pages[m_page].start, GetLastTopLine());
    ShowPage();
    return m_currentLine - before;
}

void UINoticeWnd::ShowPage() {
    const auto [start, end] = m_pages[m_page];
    m_scrollBar->SetRange(std::max(end - start - kLabels, 0), kLabels, std::max(end - start, kLabels));
    m_scrollBar->SetPos(m_currentLine - start);
    for (int i = 0; i < kLabels; ++i) {
        const int line = m_currentLine + i;
        m_labels[i]->SetText(line < end ? m_lines[line] : std::string());
    }
    Invalidate();
}

// Saves the line at which the notice begins next time: the first one that the player hasn't seen yet. If the
// player has scrolled to the end of the first page, or has turned to another page, the whole notice counts as
// read. The same is true for a notice that fits into the window. Then this saves `kReadAll`, and the notice
// isn't shown again.
void UINoticeWnd::SaveReadingPosition() const {
    const int last = m_pages[m_page].end - kLabels;
    const bool fitsIntoWindow = m_pages.size() == 1 && last <= 0;
    const bool isReadAll = m_page > 0 || m_currentLine == last || fitsIntoWindow;
    SaveLastReadLine(isReadAll ? kReadAll
                               : std::max(std::min({m_currentLine + kLabels, last, kMaxSavedLine}), 0));
}

// --- Commands

void UINoticeWnd::OnWheel(int delta) { ScrollBy(delta < 0 ? kWheelLines : -kWheelLines); }

void UINoticeWnd::OnCommand(const UICommand& command) {
    switch (command.id) {
        case kIdOk:
            PlayButtonSound();
            SaveReadingPosition();
            g_windowMgr.PostDelete(this);
            break;
        case kIdNext: GoToPage(m_page + 1); break;
        case kIdBack: GoToPage(m_page - 1); break;
        default: break;
    }
}

// --- Drawing

void UINoticeWnd::OnDraw() {
    DrawTitleBar(false, {});
    if (IsMinimized()) return;
    DrawItemFrame(*this);
    DrawButtonBar(2);
}
