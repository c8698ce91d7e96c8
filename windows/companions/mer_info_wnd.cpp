/*
 * Shows the mercenary held in `g_session.m_mer` and lets the player open its skills or dismiss it.
 * `OnProcess` watches the session data through `m_shown` and updates which controls are visible,
 * while `OnDraw` reads the current values directly. Job -1 stands for no mercenary: the controls
 * are updated for that case, and `DrawContract` is skipped.
 */
#include "windows/companions/mer_info_wnd.h"

#include <algorithm>

#include "render/texts/msg_strings.h"
#include "session/character/jobs.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "shell/packet_values.h"
#include "ui/controls/button.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kIdMercenarySkills = 293, kIdDismiss = 294;
constexpr int kKillsX = 206, kKillsRoom = 40;

// Chooses the title by job range. This relies on the job numbers being in the order archers,
// spears, swords, without other jobs between them. Any number outside the whole range, including
// -1, gives the general title.
TextId GetWindowTitle(int job) {
    if (job < kFirstArcherMercenary || job > kLastMercenary) return kTextMercenaryInformation;
    return job < kFirstSpearMercenary   ? kTextArcherMercenary
           : job < kFirstSwordMercenary ? kTextSpearMercenary
                                        : kTextSwordMercenary;
}

}  // namespace

void UIMerInfoWnd::OnCreate(int, int) {
    const MerInfo& mercenary = g_session.m_mer;
    AddCloseButton();
    AddBitmapButton(this, kIdDismiss, 187, 44, "유저인터페이스\\btn_fired");
    AddBitmapButton(this, kIdMercenarySkills, 232, 44, "유저인터페이스\\btn_skill");
    AddGauges(mercenary.hp, mercenary.maxHp, mercenary.sp, mercenary.maxSp);
    UpdateShownControls(mercenary.job != -1);
}

void UIMerInfoWnd::OnProcess() {
    if (m_shown.UpdateIfChanged(g_session.m_mer)) UpdateShownControls(g_session.m_mer.job != -1);
}

// Without confirmation, nothing changes. Otherwise the request goes out first, then the skill list
// is closed, and the session data is cleared without waiting for a response.
void UIMerInfoWnd::Dismiss() {
    if (!AskToConfirm(kTextAskDismissMercenary)) return;
    Ask(kModeMercenaryMenu, kMercenaryDismiss);
    Close(kMerSkillListWnd);
    g_session.m_mer = {};
}

void UIMerInfoWnd::OnCommand(const UICommand& command) {
    SaveButtonEventToReplay(command);
    if (command.id == kIdMercenarySkills)
        g_windowMgr.ToggleWindow(kMerSkillListWnd);
    else if (command.id == kIdDismiss)
        Dismiss();
    else
        UICompanionWnd::OnCommand(command);
}

// ---- Drawing

void UIMerInfoWnd::OnDraw() {
    const MerInfo& mercenary = g_session.m_mer;
    DrawBitmap(0, 0, "유저인터페이스\\basic_interface\\homuninfo_bg.bmp", false);
    DrawString(5, 2, MsgStr(GetWindowTitle(mercenary.job)));
    DrawStats(mercenary.stats, mercenary.attackDelay);
    constexpr struct {
        int y, room;
        TextId text;
    } kLabels[] = {{24, 33, kTextName},
                   {47, 33, kTextLevel},
                   {111, 58, kTextContract},
                   {135, 68, kTextLoyalty},
                   {159, 68, kTextSummoned}};
    for (const auto& [y, room, text] : kLabels) DrawStringInWidth(100, y, room, MsgStr(text));
    DrawStringInWidth(kKillsX, 135, kKillsRoom, MsgStr(kTextKills));
    if (mercenary.job != -1) DrawContract();
}

void UIMerInfoWnd::DrawContract() {
    constexpr TextColor kShadow = Rgb(0x64, 0x64, 0x64);
    const MerInfo& mercenary = g_session.m_mer;
    // The name starts at 135 and may take `m_width - 140` pixels, which leaves 5 pixels free at
    // the right edge. It is fitted once, so that the shadow and the name have the same text.
    const std::string name = FitText(135, 24, m_width - 140, mercenary.name);
    // The shadow goes first, one pixel to the right, so that the name covers most of it.
    DrawString(136, 24, name, 0, 12, kShadow);
    DrawString(135, 24, name);
    DrawString(135, 47, std::to_string(mercenary.level));
    DrawPoints(70, mercenary.hp, mercenary.maxHp);
    DrawPoints(85, mercenary.sp, mercenary.maxSp);
    DrawString(160, 111, FormatMsgTime(kTextDayAndTime, static_cast<std::uint32_t>(mercenary.endTime)), 0, 12,
               kRed);
    DrawString(170, 134, std::to_string(mercenary.faith), 1, 14);
    DrawString(170, 158, std::to_string(mercenary.summonCount), 1, 14);
    // The count follows its label with a gap of 8 pixels. A label 30 pixels wide puts it at 206 +
    // 30 + 8 = 244. A label wider than its room counts as 40, so the number starts at 254 at the
    // latest.
    const int killsWidth = std::min(GetTextWidth(MsgStr(kTextKills)), kKillsRoom);
    DrawString(kKillsX + killsWidth + 8, 134, std::to_string(mercenary.killCount), 1, 14);
}
