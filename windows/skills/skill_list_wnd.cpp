/*
 * Lists the skills of the homunculus or the mercenary, depending on the mode, and requests each
 * raise at once, without a plan. `OnProcess` watches the skills and points and calls `RebuildList`
 * when they change. If the number of rows changes, that starts a short guard: `RaiseSkill` then
 * accepts only the skill raised last, and `OnDraw` highlights the title. `OnProcess` also ends the
 * guard.
 */
#include "windows/skills/skill_list_wnd.h"

#include <utility>

#include "core/bitmap_res.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "session/character/player_state.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "shell/mode_mgr.h"
#include "ui/menu_window.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/skills/skill_describe_wnd.h"
#include "windows/skills/skill_rows.h"

namespace {

constexpr int kRowsLeft = 20;

}  // namespace

void UISkillListWnd::OnCreate(int width, int height) {
    AddBaseButton();
    AddCloseButton("Alt+S");
    m_rows = NewChild<UISkillRows>(kRowsLeft, kTitleHeight, width - kRowsLeft - 2,
                                   height - kTitleHeight - kButtonBarHeight);
    m_rows->EnableSelectOnClick();
    // Created after the rows, because these buttons overlap the rows and have to be above them.
    AddBarButton(kIdOk, 107, "btn_use");
    AddBarButton(kIdClose, 61, "btn_close");
    AddResizer({280, 320, 280}, {120, 288, 120});
    OnProcess();
}

void UISkillListWnd::OnResize() {
    m_rows->Resize(m_width - kRowsLeft - 2, m_height - kTitleHeight - kButtonBarHeight);
}

// Mercenaries don't get skill points.
int UISkillListWnd::GetPoints() const {
    return m_mode == kHomunculus ? g_session.m_status.homunSkillPoints : 0;
}

const SkillList& UISkillListWnd::GetSkills() const {
    const SkillBook& book = g_session.m_skillBook;
    return m_mode == kHomunculus ? book.homunculus : book.mercenary;
}

// Lists the skills that are learned or can be learned.
void UISkillListWnd::RebuildList() {
    std::vector<UISkillRows::Row> rows;
    for (const SkillInfo& skill : GetSkills()) {
        if (!skill.isUpgradable && skill.level == 0) continue;
        rows.push_back({.skill = skill, .mayRaise = GetPoints() > 0 && skill.isUpgradable});
    }
    // Stores the new count and returns the old one. The first fill, with -1, starts no guard,
    // because there were no rows that could have moved.
    const int before = std::exchange(m_count, static_cast<int>(rows.size()));
    if (before != -1 && before != m_count) {
        m_isChanged = true;
        m_changeTime = timeGetTime();
    }
    m_rows->SetRows(std::move(rows));
    InvalidateAll();
}

void UISkillListWnd::OnProcess() {
    constexpr std::uint32_t kMoment = 1000;
    // The points are watched too, because they decide whether the rows can be raised.
    if (m_shown.UpdateIfChanged(GetSkills().Revision(), GetPoints())) RebuildList();
    if (!m_isChanged || timeGetTime() - m_changeTime <= kMoment) return;
    m_isChanged = false;
    // Redraws the window with its normal title.
    Invalidate();
}

// --- User input

void UISkillListWnd::RaiseSkill(int skillId) {
    PendingSkillRaise& raise = g_session.m_skillBook.homunculusRaise;
    // Mercenaries stop here, as their points are always 0. So `homunculusRaise` is used only for
    // the homunculus.
    if (GetPoints() <= 0 || raise.IsWaiting(GetSkills(), GetPoints())) return;
    if (m_isChanged && skillId != m_lastRaised) return;
    m_lastRaised = skillId;
    // Starts the wait before the request goes out, so that another click can't send a second one
    // for the same point.
    raise.Begin(GetSkills(), GetPoints());
    Ask(kModeRaiseSkill, skillId);
}

// The skill's id travels with the menu and comes back in `OnMenu`. The menu has a single entry, so
// `OnMenu` needn't check which one was chosen.
void UISkillListWnd::OnMenuRequested(int skillId) { ShowMenu(*this, {{MsgStr(kTextViewSkill)}}, skillId); }

void UISkillListWnd::OnMenu(int, int skillId) { UISkillDescribeWnd::Open(skillId); }

void UISkillListWnd::OnCommand(const UICommand& command) {
    if (command.id == UISkillRows::kIdRaise) return RaiseSkill(command.value);
    if (command.id != kIdOk) return UIFrameWnd::OnCommand(command);
    if (const SkillInfo* skill = m_rows->GetSelected()) UseSkill(*skill);
}

// --- Drawing

void UISkillListWnd::DrawHighlightedTitle() {
    const std::string bar = "유저인터페이스\\basic_interface\\titlebar_";
    const CBitmapRes* const middle = GetUIBitmap(bar + "mid2.bmp");
    const CBitmapRes* const right = GetUIBitmap(bar + "right2.bmp");
    // Both widths are needed below, so without these bitmaps the normal title bar stays.
    if (middle == nullptr || right == nullptr) return;
    // `max` keeps the loop moving if the bitmap has no width. The ends are drawn afterwards, over
    // the repeated middle part.
    for (int x = 0; x < m_width; x += std::max(1, middle->GetWidth())) DrawBitmap(x, 0, middle);
    DrawBitmap(0, 0, bar + "left2.bmp");
    DrawBitmap(m_width - right->GetWidth(), 0, right);
}

void UISkillListWnd::OnDraw() {
    const char* const title = MsgStr(m_mode == kHomunculus ? kTextHomunculusSkills : kTextMercenarySkills);
    // The highlighted bar would cover the title, so during the guard it is left out here and drawn
    // on top below.
    DrawBackground(DrawTitleBar(false, m_isChanged ? "" : title));
    if (m_isChanged) {
        DrawHighlightedTitle();
        DrawString(18, 3, title);
    }
    DrawButtonBar(2);
    DrawString(16, m_height - 17, FormatMsg(kTextSkillPoints, GetPoints()));
}
