/*
 * Makes a slider from a horizontal scroll bar and reports scrolling to a callback, which SetValue
 * doesn't call.
 */
#include "windows/system/slider.h"

#include "ui/controls/scroll_bar.h"

void UISlider::OnCreate(int width, int) {
    m_bar = NewChild<UIScrollBar>(0, 0, width, UIScrollBar::kThickness, UIScrollBar::kHorizontal);
}

void UISlider::Setup(int highest, int step, std::function<void(int)> changed) {
    m_bar->SetRange(highest, 1, highest + 1);
    m_step = step;
    m_changed = std::move(changed);
}

void UISlider::SetValue(int value) { m_bar->SetPos(value); }

int UISlider::OnScroll(const UIScroll& scroll) {
    const int before = m_bar->GetPos();
    m_bar->SetPos(before + scroll.ToRows(m_step));
    // The position is read back because the bar may limit it, so a scroll without effect reports
    // nothing.
    if (m_bar->GetPos() != before) m_changed(m_bar->GetPos());
    return m_bar->GetPos() - before;
}
