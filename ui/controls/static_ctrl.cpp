/*
 * Stores what a label or bitmap shows and draws it on request. The setters of the label and
 * `SetChosen` invalidate the control, and `OnDraw` then works from the stored values alone.
 * Setting a bitmap also fits the control to it. Only the slot bitmap reacts to the mouse, by
 * sending commands to its parent.
 */
#include "ui/controls/static_ctrl.h"

#include "ui/controls/control_look.h"
#include "ui/text_split.h"

// --- UIStaticText

void UIStaticText::SetText(const std::string& text, bool outline) {
    // Setting the same text again, for instance on every update, costs no redraw.
    if (text == m_text && outline == m_hasOutline) return;
    m_text = text;
    m_hasOutline = outline;
    Invalidate();
}

void UIStaticText::SetTextColor(TextColor color) {
    if (color == m_textColor) return;
    m_textColor = color;
    Invalidate();
}

void UIStaticText::SetBackColor(TextColor color) {
    m_backColor = color;
    Invalidate();
}

void UIStaticText::SetFont(int fontType, int height) {
    m_fontType = fontType;
    m_fontHeight = height;
    Invalidate();
}

void UIStaticText::SetTextAndFitWidth(const std::string& text) {
    // Passes the current outline on, because the default argument would switch it off.
    SetText(text, m_hasOutline);
    Resize(GetColoredTextWidth(text, m_fontType, m_fontHeight) + 2, m_height);
}

void UIStaticText::OnDraw() {
    if (m_backColor != kTransparentFill) FillBox(0, 0, m_width, m_height, m_backColor);
    if (m_hasOutline) {
        // Starts one pixel further in, which leaves room for the outline on the left and top.
        const std::string shown = FitText(1, 1, m_width - 1, m_text, m_fontType, m_fontHeight);
        DrawStringOutline(1, 1, shown, m_textColor, kWhite, m_fontType, m_fontHeight);
        return;
    }
    TextColor color = m_textColor;
    DrawColoredString(0, 0, FitColoredText(0, 0, m_width, m_text, m_fontType, m_fontHeight), m_fontType,
                      m_fontHeight, color);
}

// --- UIStaticBitmap and UISlotBitmap

void UIStaticBitmap::SetBitmap(const std::string& name) {
    m_name = name;
    FitToBitmap(*this, name);
}

void UIStaticBitmap::OnDraw() { DrawBitmap(0, 0, m_name); }

void UISlotBitmap::SetBitmap(const std::string& name) {
    m_name = name;
    FitToBitmap(*this, name);
}

void UISlotBitmap::SetChosen(bool isChosen) {
    m_isChosen = isChosen;
    Invalidate();
}

void UISlotBitmap::OnDraw() {
    // A control that isn't chosen draws nothing but still takes clicks, so the player can select
    // its slot.
    if (m_isChosen) DrawBitmap(0, 0, m_name);
}

void UISlotBitmap::OnLBtnDown(int, int) { SendCommandToParent(Id()); }

void UISlotBitmap::OnLBtnDblClk(int, int) { SendCommandToParent(kIdOk); }
