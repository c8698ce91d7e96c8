/*
 * Shows the homunculus held in `g_session.m_homun` and turns clicks into requests. `OnCreate`
 * builds the buttons and bars once. `OnProcess` then compares the session data with the copy in
 * `m_shown` and calls `Refresh` when they differ. The window keeps no values of its own to draw:
 * the bars read the session through pointers, and `OnDraw` reads the texts from it. Job -1 means
 * that there is no homunculus, so only the background, labels and stats are drawn.
 */
#include "windows/companions/homun_info_wnd.h"

#include "render/texts/msg_strings.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "shell/packet_values.h"
#include "ui/controls/bar_graph.h"
#include "ui/controls/button.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/companions/companion_texts.h"

namespace {

constexpr int kIdSkills = 233, kIdFeed = 234, kIdDelete = 235;
constexpr int kFull = 100;
// The position of the feed button, and the largest width of the label in front of it, in pixels.
constexpr int kFeedX = 232, kIntimacyLabel = 70;
constexpr CompanionNaming kHomunculusNaming{kTextHomunculusNameTooLong, kTextAskHomunculusName,
                                            kModeNameHomunculus};

// The bar gets the addresses of both numbers, not copies, so it follows later changes without
// another call. Pass only objects that outlive the window, such as session fields or a constant at
// namespace scope like `kFull`, never a temporary value.
void AddBar(UIWindow& window, int y, const int& value, const int& maximum, TextColor color) {
    auto* const bar = window.NewChild<UIBarGraph4>(101, y, 102, 6);
    bar->SetValuePointers(&value, &maximum);
    bar->SetColor(color);
    bar->SetWarning(false);
}

}  // namespace

void UIHomunInfoWnd::OnCreate(int, int) {
    const HomunInfo& homunculus = g_session.m_homun;
    AddCloseButton();
    AddNameControls(22);
    AddBitmapButton(this, kIdDelete, 187, 44, "유저인터페이스\\btn_del");
    AddBitmapButton(this, kIdSkills, 232, 44, "유저인터페이스\\btn_skill");
    AddBitmapButton(this, kIdFeed, kFeedX, 155, "유저인터페이스\\btn_feed");
    AddGauges(homunculus.hp, homunculus.maxHp, homunculus.sp, homunculus.maxSp);
    AddBar(*this, 119, homunculus.exp, homunculus.maxExp, Rgb(0x6c, 0xa8, 0x4c));
    AddBar(*this, 145, homunculus.hunger, kFull, Rgb(0x5a, 0x79, 0xb5));
    Refresh();
}

void UIHomunInfoWnd::OnProcess() {
    if (m_shown.UpdateIfChanged(g_session.m_homun)) Refresh();
}

void UIHomunInfoWnd::Refresh() {
    const HomunInfo& homunculus = g_session.m_homun;
    const bool isThere = homunculus.job != -1;
    SetNameText(homunculus.name);
    UpdateShownControls(isThere);
    // The name controls are offered only until the homunculus has been renamed. After that,
    // `DrawCondition` draws the name as plain text in their place.
    ShowNameControls(isThere && !homunculus.isRenamed);
}

// Does nothing unless the player confirms. The session data is then cleared at once, without
// waiting for a response. It is assigned in place, so the addresses held by the bars stay valid,
// and `OnProcess` can notice the change.
void UIHomunInfoWnd::DeleteHomunculus() {
    if (!AskToConfirm(kTextAskDeleteHomunculus)) return;
    Ask(kModeHomunculusMenu, kHomunculusDelete);
    Close(kHomunSkillListWnd);
    g_session.m_homun = {};
}

void UIHomunInfoWnd::OnCommand(const UICommand& command) {
    SaveButtonEventToReplay(command);
    switch (command.id) {
        case kIdRename: return Rename(g_session.m_homun.name, g_session.m_homun.isRenamed, kHomunculusNaming);
        case kIdSkills: g_windowMgr.ToggleWindow(kHomunSkillListWnd); return;
        case kIdFeed:
            if (AskToConfirm(kTextAskFeed)) Ask(kModeHomunculusMenu, kHomunculusFeed);
            return;
        case kIdDelete: return DeleteHomunculus();
        default: UICompanionWnd::OnCommand(command);
    }
}

// ---- Drawing

void UIHomunInfoWnd::OnDraw() {
    const HomunInfo& homunculus = g_session.m_homun;
    DrawBitmap(0, 0, "유저인터페이스\\basic_interface\\homuninfo_bg.bmp", false);
    DrawString(5, 2, MsgStr(kTextHomunculusInformation));
    constexpr struct {
        int x, y, room;
        TextId text;
    } kLabels[] = {{100, 24, 33, kTextName},
                   {100, 47, 33, kTextLevel},
                   {100, 105, 48, kTextExp},
                   {216, 105, 62, kTextAccessory},
                   {100, 131, 44, kTextHunger}};
    for (const auto& [x, y, room, text] : kLabels) DrawStringInWidth(x, y, room, MsgStr(text));
    DrawStringInWidth(100, 159, kIntimacyLabel, std::string(MsgStr(kTextIntimacy)) + " :");
    DrawStats(homunculus.stats, homunculus.attackDelay);
    if (homunculus.job != -1) DrawCondition();
}

void UIHomunInfoWnd::DrawCondition() {
    constexpr int kBarRight = 203;
    const HomunInfo& homunculus = g_session.m_homun;
    if (homunculus.isRenamed) DrawName(homunculus.name);
    DrawString(135, 47, std::to_string(homunculus.level));
    DrawPoints(70, homunculus.hp, homunculus.maxHp);
    DrawPoints(85, homunculus.sp, homunculus.maxSp);
    DrawStringRight(kBarRight, 104, std::to_string(homunculus.maxExp));
    DrawStringRight(kBarRight, 130, FormatText("%d / %d", homunculus.hunger, kFull));
    const std::string intimacy = GetIntimacyText(homunculus.intimacy, kOfHomunculus);
    // The intimacy text starts right after its label and ends 2 pixels before the feed button.
    // With a label 50 pixels wide, it starts at 156 and gets 232 - 108 - 50 = 74 pixels, so it
    // ends at 230. The label's width is capped at 70, as in `OnDraw`, because a longer one is
    // drawn in that room only.
    const int label = std::min(GetTextWidth(std::string(MsgStr(kTextIntimacy)) + " :"), kIntimacyLabel);
    DrawStringInWidth(106 + label, 159, kFeedX - 108 - label, intimacy);
    if (homunculus.accessory != 0)
        DrawItemIcon(235, 122, std::to_string(homunculus.accessory), true);
    else
        DrawString(220, 125, MsgStr(kTextNone));
}
