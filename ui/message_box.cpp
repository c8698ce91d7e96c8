/*
 * Splits the text into lines once, in the constructor, and takes both the height and the drawing
 * from them. `GetNeededHeight` therefore works before `Create`, which needs its result. A button's
 * command becomes the modal answer, which ends the waiting loop in `DoModal`.
 */
#include "ui/message_box.h"

#include <algorithm>

#include "platform/clock.h"
#include "ui/text_split.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kTextLineHeight = 16;
constexpr int kTextTop = 26;
constexpr int kBoxMargin = 12;
constexpr int kMinHeight = 120;

}  // namespace

UIMessageBoxWnd::UIMessageBoxWnd(const std::string& text, BoxType type, std::uint32_t autoCloseMs,
                                 const std::string& title)
    : m_text(text),
      m_lines(SplitParagraphsByWidth(text, kWidth - 2 * kBoxMargin)),
      m_title(title),
      m_type(type),
      m_openTime(timeGetTime()),
      m_autoCloseMs(autoCloseMs) {
    m_okId = type == kBoxYesNo ? kIdYes : kIdOk;
    // With a single button both ids are `kIdOk`, so confirming and cancelling give the same
    // answer.
    m_cancelId = type == kBoxYesNo ? kIdNo : type == kBoxOkSecond ? kIdSecondButton : kIdOk;
}

int UIMessageBoxWnd::GetNeededHeight() const {
    const int textHeight = static_cast<int>(m_lines.size()) * kTextLineHeight;
    return std::max(kMinHeight, kTextTop + textHeight + kButtonBarHeight + 8);
}

void UIMessageBoxWnd::OnCreate(int, int) {
    AddBarButton(m_okId, m_type == kBoxOk ? 46 : 91, "btn_ok");
    if (m_type != kBoxOk) AddBarButton(m_cancelId, 46, "btn_cancel");
}

void UIMessageBoxWnd::OnProcess() {
    // The unsigned difference stays right when the clock wraps around: opened at 4294967000, the
    // box is 1000 ms old at 704.
    if (m_autoCloseMs != 0 && timeGetTime() - m_openTime >= m_autoCloseMs) OnKeyCommand(UIKey::Escape);
}

void UIMessageBoxWnd::OnDraw() {
    DrawBackground(DrawTitleBar(true, m_title));
    DrawButtonBar(2);
    TextColor color;
    int y = kTextTop;
    for (const std::string& line : m_lines) {
        DrawColoredString(kBoxMargin, y, line, 0, 12, color);
        y += kTextLineHeight;
    }
}

void UIMessageBoxWnd::OnCommand(const UICommand& command) {
    if (command.id == m_okId || command.id == m_cancelId) g_windowMgr.SetModalAnswer(command.id);
}
