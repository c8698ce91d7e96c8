/*
 * Provides the parts that companion windows share: renaming, gauges, statistics and closing. A
 * derived window calls AddNameControls first, since the other name functions use the controls it
 * creates. Rename works directly on the caller's name and flag, and hides the controls once the
 * request is sent.
 */
#include "windows/companions/companion_wnd.h"

#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "session/character/player_rules.h"
#include "shell/mode_mgr.h"
#include "ui/controls/bar_graph.h"
#include "ui/controls/button.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kNumberFont = 1, kNumberHeight = 14;

}  // namespace

// ---- Name

void UICompanionWnd::AddNameControls(int y) {
    constexpr int kMaxLength = 50;
    m_nameEdit = NewChild<UIEditCtrl>(135, y, 80, 16);
    m_nameEdit->SetMaxLength(kMaxLength);
    m_nameEdit->SetBackColor(Rgb(232, 232, 232));
    m_renameButton = AddBitmapButton(this, kIdRename, 230, y - 2, "유저인터페이스\\btn_rewrite");
}

void UICompanionWnd::ShowNameControls(bool mayRename) {
    m_nameEdit->SetShow(mayRename);
    m_renameButton->SetShow(mayRename);
    Invalidate();
}

// The server sends the companion's data again and again. The text changes only if the name has changed, so
// that it doesn't replace what the player is typing.
void UICompanionWnd::SetNameText(const std::string& name) {
    // The comparison is with the last name set here, not with the box, whose text the player may
    // have edited.
    if (name == m_shownName) return;
    m_shownName = name;
    m_nameEdit->SetText(name);
}

void UICompanionWnd::DrawName(const std::string& name) {
    constexpr int kX = 135, kY = 24, kRightMargin = 5;
    constexpr TextColor kDark = Rgb(0x1e, 0x1e, 0x1e);
    const std::string shown = FitText(kX, kY, m_width - kX - kRightMargin, name);
    // The name is drawn twice, one pixel apart, so that a green edge shows beside the dark
    // letters.
    DrawString(kX, kY, shown, 0, 12, kGreen);
    DrawString(kX + 1, kY, shown, 0, 12, kDark);
}

bool UICompanionWnd::AskToConfirm(TextId question) {
    const UIRef<> self(this);
    // The window can be closed while the question is open, so `self` is tested only after ErrorMsg
    // has returned.
    return g_windowMgr.ErrorMsg(MsgStr(question), kBoxYesNo) == kIdYes && self != nullptr;
}

void UICompanionWnd::Rename(std::string& name, bool& isRenamed, const CompanionNaming& naming) {
    constexpr std::size_t kMaxName = 23;
    const std::string wanted = AddCharsetCodeIfNeeded(m_nameEdit->GetText());
    if (wanted.empty() || isRenamed) return;
    // The text box accepts 50 characters, so the limit has to be checked here. It counts bytes,
    // after any charset code has been added: 23 pass, 24 don't.
    if (wanted.size() > kMaxName) {
        g_windowMgr.ErrorMsg(MsgStr(naming.tooLong));
        return;
    }
    const UIRef<> self(this);
    const bool isSure = g_windowMgr.ErrorMsg(FormatMsg(naming.question, wanted), kBoxYesNo) == kIdYes;
    // Must come before any use of a member. If the window is gone, nothing is sent, even if the
    // answer was yes.
    if (self == nullptr) return;
    if (!isSure) return m_nameEdit->SetText(name);
    Ask(naming.request, wanted);
    name = wanted;
    // Set without waiting for a reply, so a second call returns early.
    isRenamed = true;
    ShowNameControls(false);
}

void UICompanionWnd::Close(int skillWindow) {
    g_windowMgr.CloseWindow(skillWindow);
    g_windowMgr.PostDelete(this);
}

// Shows the controls only if there is a companion. The close button is always shown.
void UICompanionWnd::UpdateShownControls(bool hasCompanion) {
    for (const auto& control : Children()) {
        // This also shows name controls that ShowNameControls has hidden, so call that function
        // afterwards if the companion can't be renamed.
        if (control->Id() != kIdClose) control->SetShow(hasCompanion);
    }
    Invalidate();
}

// ---- Gauges and numbers

void UICompanionWnd::AddGauges(const int& hp, const int& maxHp, const int& sp, const int& maxSp) {
    constexpr int kX = 117, kWidth = 85, kHeight = 9;
    // The bars receive addresses, so the arguments must be variables that outlive them, never
    // temporaries.
    NewChild<UIBarGraphPlayerHp>(kX, 73, kWidth, kHeight)->SetValuePointers(&hp, &maxHp);
    NewChild<UIBarGraphPlayerSp>(kX, 88, kWidth, kHeight)->SetValuePointers(&sp, &maxSp);
}

void UICompanionWnd::DrawStats(const CompanionStats& stats, int attackDelay) {
    constexpr int kRight = 79, kTop = 24, kStep = 18;
    int y = kTop;
    for (const int stat : stats) {
        DrawStringRight(kRight, y, std::to_string(stat), kNumberFont, kNumberHeight);
        y += kStep;
    }
    // The attack speed takes the row after the last statistic: after four of them, y is 24 + 4 *
    // 18 = 96.
    DrawStringRight(kRight, y, std::to_string(GetShownAttackSpeed(attackDelay)), kNumberFont, kNumberHeight);
}

void UICompanionWnd::DrawPoints(int y, int points, int maximum) {
    DrawString(206, y, FormatText("%d / %d", points, maximum), kNumberFont, kNumberHeight);
}
