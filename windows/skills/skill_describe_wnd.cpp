/*
 * Shows the text that a Lua function returns for a skill, either as a hint or as a window that the
 * player closes. Both uses share one window id and go through `Show`, which sets the role and the
 * text. `PlaceAt` has to come after it, because the number of lines decides the height.
 */
#include "windows/skills/skill_describe_wnd.h"

#include <algorithm>

#include "core/lua_state.h"
#include "render/mouse.h"
#include "render/texts/text_encoding.h"
#include "session/options.h"
#include "session/session.h"
#include "session/skills/skill_info.h"
#include "ui/controls/button.h"
#include "ui/controls/list_box.h"
#include "ui/window_mgr.h"

void UISkillDescribeWnd::Open(int skillId) {
    auto* const window = g_windowMgr.MakeWindow<UISkillDescribeWnd>(kSkillDescribeWnd);
    if (window == nullptr) return;
    window->Show(skillId, false, false);
    window->PlaceAt(g_mouse.X(), g_mouse.Y());
}

void UISkillDescribeWnd::ShowHint(const SkillInfo* skill) {
    UIWindow* open = g_windowMgr.GetWindow(kSkillDescribeWnd);
    if (skill == nullptr || !g_session.m_options.describesSkills) {
        if (open != nullptr) open->SetShow(false);
        return;
    }
    if (open == nullptr) open = g_windowMgr.MakeWindow(kSkillDescribeWnd);
    auto* const hint = dynamic_cast<UISkillDescribeWnd*>(open);
    if (hint == nullptr) return;
    // A skill at level 0 that can't be raised yet gets the text for unlearned skills.
    hint->Show(skill->id, true, !skill->isUpgradable && skill->level == 0);
    hint->PlaceAt(g_mouse.X(), g_mouse.Y());
    // An empty description adds no lines, and then no empty box appears.
    hint->SetShow(hint->m_textViewer->GetItemCount() > 0);
}

void UISkillDescribeWnd::PlaceAt(int cursorX, int cursorY) {
    constexpr int kGap = 24;
    // Goes to the other side of the cursor if there is no room. On a screen 1024 wide, a window of
    // 200 at cursor 900 would end at 1124, so it moves to 900 - 24 - 200 = 676.
    const bool fitsRight = cursorX + kGap + m_width <= g_windowMgr.ScreenWidth();
    const bool fitsBelow = cursorY + m_height <= g_windowMgr.ScreenHeight();
    Move(std::max(0, fitsRight ? cursorX + kGap : cursorX - kGap - m_width),
         std::max(0, fitsBelow ? cursorY : cursorY - m_height));
}

void UISkillDescribeWnd::OnCreate(int width, int height) {
    m_textViewer = NewChild<UITextViewer>(3, 3, width - 6, height - 6);
    m_closeButton = AddCloseButton("ESC");
}

void UISkillDescribeWnd::FillDescription(int skillId, bool isUnlearned) {
    constexpr int kLineHeight = 18, kTextWidth = 44;  // The width is in bytes.
    // Avoids the Lua call and the new layout while the same skill stays under the cursor.
    if (skillId == m_skillId && isUnlearned == m_isUnlearned) return;
    m_skillId = skillId;
    m_isUnlearned = isUnlearned;
    m_textViewer->ClearItems();
    std::string text;
    // Passes three integers and receives a string. An empty result gets no charset code, so that
    // it stays empty and the check below skips it.
    if (!g_session.m_lua->CallLuaFunc("GetSkillDescript", "ddd>s", g_session.m_playerJob, skillId,
                                      static_cast<int>(isUnlearned), &text))
        text = "Unknown Skill";
    else if (!text.empty())
        text = MakeCharsetCode() + text;
    constexpr bool kHonoursLineEnds = true;
    if (!text.empty()) m_textViewer->AddText(text, kTextWidth, kHonoursLineEnds);
    const int lines = m_textViewer->GetItemCount();
    m_textViewer->Resize(m_textViewer->Width(), lines * kLineHeight + 4);
    // Three lines give a viewer of 58 and a window of 64. The difference of 6 is the margin of 3
    // above and below.
    Resize(m_width, lines * kLineHeight + 10);
}

void UISkillDescribeWnd::Show(int skillId, bool isHint, bool isUnlearned) {
    // A hint can become a normal window and the reverse, so each property is set for both cases.
    m_isHint = isHint;
    SetLayer(isHint ? UILayer::Hints : UILayer::Windows);
    m_closeButton->SetShow(!isHint);
    FillDescription(skillId, isUnlearned);
}

void UISkillDescribeWnd::OnDraw() {
    ClearAll(kTransparentFill);
    FillBox(2, 2, m_width - 4, m_height - 4, GetColorChip(2, 2));
    DrawRoundBox(0, 0, m_width, m_height, Rgb(0xc3, 0xc3, 0xc3));
    DrawRoundBox(2, 2, m_width - 4, m_height - 4, kWhite);
}
