#include "ui/controls/check_box.h"

#include <algorithm>

#include "core/bitmap_res.h"
#include "ui/controls/control_look.h"

namespace {

// The size of a check box's square or a radio button's circle, in pixels, if it isn't a bitmap.
constexpr int kBoxSize = 10;
constexpr int kTextGap = 3;
constexpr TextColor kGrey = Rgb(0x80, 0x80, 0x80);

// Makes the control at least as high as its text, so that the lower parts of letters such as "g" aren't cut
// off.
void FitHeightToName(UIWindow& control, const std::string& name) {
    const int height = control.GetTextHeight(name);
    if (height > control.Height()) control.Resize(control.Width(), height);
}

// Returns the y position of a box that is centred beside the control's text, as far as the control's height
// allows it.
int CentreBesideText(const UIWindow& control, const std::string& text, int boxHeight) {
    const int middle = (control.GetTextHeight(text) - boxHeight) / 2;
    return std::max(0, std::min(middle, control.Height() - boxHeight));
}

}  // namespace

// --- UICheckBox

void UICheckBox::SetBitmaps(const std::string& checked, const std::string& unchecked) {
    m_checkedBitmap = checked;
    m_uncheckedBitmap = unchecked;
    Invalidate();
}

void UICheckBox::SetBitmapsAndName(const std::string& checked, const std::string& unchecked,
                                   const std::string& name) {
    m_name = name;
    FitHeightToName(*this, name);
    SetBitmaps(checked, unchecked);
}

void UICheckBox::SetName(const std::string& name) {
    SetBitmapsAndName("유저인터페이스\\checkbox_1.bmp", "유저인터페이스\\checkbox_0.bmp", name);
}

void UICheckBox::SetCheck(bool checked) {
    SetCheckState(checked);
    SendCommandToParent(Id(), checked);
}

void UICheckBox::SetCheckState(bool checked) {
    m_isChecked = checked;
    Invalidate();
}

void UICheckBox::OnLBtnDown(int, int) { SetCheck(!m_isChecked); }
void UICheckBox::OnMouseHover(int, int) { ShowToolTip(*this, m_toolTip); }
void UICheckBox::OnMouseShape(int, int) { SetHandCursor(true); }

void UICheckBox::OnDraw() {
    int right = kBoxSize;
    if (const CBitmapRes* box = GetUIBitmap(m_isChecked ? m_checkedBitmap : m_uncheckedBitmap)) {
        DrawBitmap(0, CentreBesideText(*this, m_name, box->GetHeight()), box);
        right = box->GetWidth();
    } else {
        DrawButtonBox(*this, 0, 0, kBoxSize, kBoxSize);
        if (m_isChecked) FillBox(3, 3, kBoxSize - 6, kBoxSize - 6, kBlack);
    }
    const int left = right + kTextGap;
    DrawStringInWidth(left, 0, m_width - left, m_name);
}

// --- UIRadioBtn

void UIRadioBtn::SetText(const std::string& text) {
    m_text = text;
    FitHeightToName(*this, text);
    Invalidate();
}

void UIRadioBtn::SetDisabled(bool disabled) {
    if (disabled == m_isDisabled) return;
    m_isDisabled = disabled;
    Invalidate();
}

void UIRadioBtn::OnLBtnDown(int, int) {
    if (!m_isDisabled) SendCommandToParent(Id());
}

void UIRadioBtn::OnMouseShape(int, int) { SetHandCursor(!m_isDisabled); }

void UIRadioBtn::OnDraw() {
    // A disc of 10 x 10 pixels: where each of its rows starts, and how long the row is. The disc is drawn in
    // grey. A smaller white disc over it leaves a grey ring. If the button is chosen, a dot is drawn in the
    // centre.
    struct Row {
        int start, length;
    };
    constexpr Row kDisc[kBoxSize] = {{3, 4},  {1, 8},  {1, 8}, {0, 10}, {0, 10},
                                     {0, 10}, {0, 10}, {1, 8}, {1, 8},  {3, 4}};
    constexpr int kHole = 1, kDot = 3;
    const int top = CentreBesideText(*this, m_text, kBoxSize);
    for (int y = 0; y < kBoxSize; ++y) FillBox(kDisc[y].start, top + y, kDisc[y].length, 1, kGrey);
    for (int y = kHole; y < kBoxSize - kHole; ++y) {
        const int inset = y == kHole || y == kBoxSize - 1 - kHole ? 3 : 1 + kDisc[y].start;
        FillBox(inset, top + y, kBoxSize - 2 * inset, 1, kWhite);
    }
    const TextColor color = m_isDisabled ? kGrey : kBlack;
    if (m_isChosen) {
        FillBox(kDot + 1, top + kDot, kBoxSize - 2 * kDot - 2, kBoxSize - 2 * kDot, color);
        FillBox(kDot, top + kDot + 1, kBoxSize - 2 * kDot, kBoxSize - 2 * kDot - 2, color);
    }
    constexpr int kLeft = kBoxSize + kTextGap;
    DrawStringInWidth(kLeft, 0, m_width - kLeft, m_text, color);
}

void UIRadioBtn::SetChosen(bool isChosen) {
    m_isChosen = isChosen;
    Invalidate();
}
