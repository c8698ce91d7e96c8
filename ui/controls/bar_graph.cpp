/*
 * Draws gauges whose filled part comes either from a stored percentage or from two integers read
 * through pointers. Every variant ends in DrawBar with a ratio from 0 to 1; they differ in where
 * the ratio and the colour come from. The pointer variants compare the values in OnProcess and
 * request a redraw there only after a change.
 */
#include "ui/controls/bar_graph.h"

#include <algorithm>

#include "core/text_utils.h"
#include "session/character/player_rules.h"
#include "ui/controls/control_look.h"

void UIBarGraph::SetValue(float percent) {
    percent = std::clamp(percent, 0.0f, 100.0f);
    // Compares after clamping, so a value of 120 on a full bar causes no redraw.
    if (percent == m_percent) return;
    m_percent = percent;
    Invalidate();
}

void UIBarGraph::SetColor(TextColor color) {
    m_color = color;
    Invalidate();
}

void UIBarGraph::DrawBar(float ratio, TextColor color) {
    DrawGauge(*this, 0, 0, m_width, m_height, ratio, color);
}

void UIBarGraph::OnDraw() { DrawBar(m_percent / 100, m_color); }

void UIBarGraph2::OnDraw() {
    UIBarGraph::OnDraw();
    // The cast cuts off the fraction: 99.9 is shown as "99 %".
    const std::string text = FormatString("%d %%", static_cast<int>(m_percent));
    DrawStringOutline((m_width - GetTextWidth(text)) / 2, (m_height - GetTextHeight(text)) / 2, text, kBlack,
                      kWhite);
}

// --- UIBarGraph3

void UIBarGraph3::SetValuePointers(const int* current, const int* maximum) {
    // Only the addresses are kept, so both numbers must stay valid as long as the bar reads them.
    m_current = current;
    m_maximum = maximum;
    Invalidate();
}

float UIBarGraph3::GetRatio() const {
    if (m_current == nullptr || m_maximum == nullptr || *m_maximum <= 0) return 0;
    // Converts before dividing, because 30 / 120 in integers would be 0 instead of 0.25.
    return std::clamp(static_cast<float>(*m_current) / static_cast<float>(*m_maximum), 0.0f, 1.0f);
}

void UIBarGraph3::OnProcess() {
    const int current = m_current == nullptr ? 0 : *m_current;
    const int maximum = m_maximum == nullptr ? 0 : *m_maximum;
    if (current == m_drawnCurrent && maximum == m_drawnMaximum) return;
    m_drawnCurrent = current;
    m_drawnMaximum = maximum;
    Invalidate();
}

void UIBarGraph3::OnDraw() { DrawBar(GetRatio(), m_color); }

void UIBarGraph4::OnDraw() {
    const float ratio = GetRatio();
    DrawBar(ratio, m_warns && ratio < kLowRatio ? GetHpColor(ratio) : m_color);
}

void UIBarGraph4::OnMouseHover(int, int) { ShowToolTip(*this, FormatString("%.1f %%", GetRatio() * 100)); }

void UIBarGraphPlayerHp::OnDraw() { DrawBar(GetRatio(), GetHpColor(GetRatio())); }
void UIBarGraphPlayerSp::OnDraw() { DrawBar(GetRatio(), kSpColor); }
