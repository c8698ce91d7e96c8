/*
 * Shows one tip at a time and walks through the tips in a circle. The random start and both arrow
 * buttons use the same step function, which replaces the text in the viewer. The check box passes
 * its state on to the tips' own setting.
 */
#include "windows/system/tip_of_the_day_wnd.h"

#include <algorithm>
#include <cstdlib>

#include "render/texts/msg_strings.h"
#include "shell/tips.h"
#include "ui/controls/check_box.h"
#include "ui/controls/control_look.h"
#include "ui/controls/list_box.h"
#include "ui/item_frame.h"
#include "ui/window_mgr.h"

namespace {
constexpr int kIdNext = 162, kIdBack = 190;
constexpr int kBytesPerLine = 42;
}  // namespace

void UITipOfTheDayWnd::OnCreate(int width, int height) {
    constexpr int kBackRight = 136, kLeft = 10, kGap = 4;
    AddBarButton(kIdBack, kBackRight, "btn_back");
    AddBarButton(kIdNext, 91, "btn_next");
    AddBarButton(kIdClose, 46, "btn_close", "/tip");
    m_okId = kIdBack;
    m_text = NewChild<UITextViewer>(10, 22, width - 20, height - 55);
    m_text->SetBackColor(GetFaceColor());
    const std::string label = MsgStr(kTextTipsAtStart);
    // The label may extend up to 4 pixels before the Back button. A width of 280 leaves 280 - 136
    // - 4 - 10 = 130 pixels.
    const int room = width - kBackRight - kGap - kLeft;
    auto* box = NewChild<UICheckBox>(kLeft, height - 20, std::min(GetTextWidth(label) + 14, room), 16);
    box->SetName(label);
    box->SetCheckState(AreTipsShown());
    // `ShowTip` uses `m_text` without a check, so the viewer must exist by now.
    ShowTip(std::rand());
}

void UITipOfTheDayWnd::ShowTip(int step) {
    const auto& tips = GetTips();
    // Without tips, the remainder below would divide by zero.
    if (tips.empty()) return;
    const int count = static_cast<int>(tips.size());
    // In C++, the remainder of a negative number isn't positive, hence `+ count`. With 5 tips,
    // Back on tip 0 gives (0 - 1 + 5) % 5 = 4.
    m_tip = (m_tip + step % count + count) % count;
    m_text->ClearItems();
    m_text->AddText(MsgStr(kTextDidYouKnow), kBytesPerLine);
    for (const std::string& line : tips[m_tip]) m_text->AddText(line, kBytesPerLine);
}

void UITipOfTheDayWnd::OnDraw() {
    DrawTitleBar(false, MsgStr(kTextTipOfTheDay));
    if (IsMinimized()) return;
    DrawItemFrame(*this);
    DrawButtonBar(2);
}

void UITipOfTheDayWnd::OnCommand(const UICommand& command) {
    switch (command.id) {
        case kIdNext: ShowTip(1); break;
        case kIdBack: ShowTip(-1); break;
        case kIdCheckBox: SetTipsShown(command.value != 0); break;
        default: UIFrameWnd::OnCommand(command);
    }
}
