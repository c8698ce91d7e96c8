/*
 * Builds a window from a caption, one edit field and an OK button; AddEntry creates both controls
 * and gives the field the focus.
 */
#include "windows/entry_wnd.h"

#include "ui/controls/button.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kLeft = 15, kOkFromRight = 55;

}  // namespace

void UIEntryWnd::AddEntry(const EntryLook& look) {
    constexpr int kGap = 7;
    // A look.width of 0 takes all of this room: a window 280 wide leaves 280 - 15 - 55 - 7 = 203.
    const int room = m_width - kLeft - kOkFromRight - kGap;
    m_entry = NewChild<UIEditCtrl>(kLeft, 22, look.width == 0 ? room : look.width, 16);
    m_entry->SetMaxLength(look.maxLength);
    m_entry->SetBackColor(232, 232, 232);
    AddBitmapButton(this, kIdOk, m_width - kOkFromRight, m_height - look.okTop, "유저인터페이스\\btn_ok");
    m_okId = kIdOk;
    g_windowMgr.SetFocusEdit(m_entry);
}

void UIEntryWnd::SetCaption(const std::string& caption) {
    m_caption = caption;
    Invalidate();
}

void UIEntryWnd::OnDraw() {
    DrawSysBox();
    DrawStringIn(kLeft, 6, m_width - 2 * kLeft, m_caption);
}
