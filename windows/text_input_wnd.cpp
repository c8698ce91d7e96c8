/*
 * Lays out the parts that one-line input boxes share, and draws their caption. A derived window
 * adds the controls first, because this also determines how wide the caption may be.
 */
#include "windows/text_input_wnd.h"

#include "ui/controls/button.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kLeft = 15, kOkFromRight = 55, kGap = 7;
constexpr int kCaptionTop = 6, kCaptionBottom = 20;

}  // namespace

void UITextInputWnd::AddTextBox(const TextBoxLook& look) {
    const int room = m_width - kLeft - kOkFromRight - kGap;
    m_entry = NewChild<UIEditCtrl>(kLeft, 22, look.width == 0 ? room : look.width, 16);
    m_entry->SetMaxLength(look.maxLength);
    m_entry->SetBackColor(Rgb(232, 232, 232));
    const int okTop = m_height - look.okTop;
    AddBitmapButton(this, kIdOk, m_width - kOkFromRight, okTop, "유저인터페이스\\btn_ok");
    // The caption must avoid the button only if the button begins above the caption's lower edge.
    // With the default `okTop` of 32, that is so in windows less than 52 pixels high.
    m_captionRoom = okTop < kCaptionBottom ? room : m_width - 2 * kLeft;
    m_okId = kIdOk;
    g_windowMgr.Focus().Set(m_entry);
}

void UITextInputWnd::SetCaption(const std::string& caption) {
    m_caption = caption;
    Invalidate();
}

void UITextInputWnd::OnDraw() {
    DrawSysBox();
    DrawStringInWidth(kLeft, kCaptionTop, m_captionRoom, m_caption);
}
