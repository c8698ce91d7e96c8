#include "windows/system/slider.h"

#include "ui/scroll_bar.h"

void UISlider::OnCreate(int width, int) {
    auto bar = std::make_unique<UIScrollBar>();
    bar->Setup(UIScrollBar::kHorizontal, width, 0, 0);
    m_bar = AddChild(std::move(bar));
}

void UISlider::Setup(int highest, int step, std::function<void(int)> changed) {
    m_bar->SetRange(highest, 1, highest + 1);
    m_step = step;
    m_changed = std::move(changed);
}

void UISlider::SetValue(int value) { m_bar->SetPos(value); }

int UISlider::OnScroll(const UIScroll& scroll) {
    const int before = m_bar->GetPos();
    m_bar->SetPos(before + scroll.Rows(m_step));
    if (m_bar->GetPos() != before) m_changed(m_bar->GetPos());
    return m_bar->GetPos() - before;
}
