/*
 * Shows the description of a skill beside the mouse cursor, either in a window with a close button
 * or as a hint without one. Open and ShowHint both send kUIDescribe, which gets the text from a
 * Lua function and fits the window to it. They place the window only after that, since its place
 * depends on its height.
 */
#include "windows/character/skill_describe_wnd.h"

#include <algorithm>

#include "core/lua_state.h"
#include "render/language.h"
#include "render/mouse.h"
#include "session/session.h"
#include "ui/button.h"
#include "ui/list_box.h"
#include "ui/window_mgr.h"

void UISkillDescribeWnd::Open(int skillId) {
    auto* const window = g_windowMgr.MakeWindow<UISkillDescribeWnd>(kSkillDescribeWnd);
    if (window == nullptr) return;
    window->SendMsg(nullptr, kUIDescribe, skillId);
    window->PlaceAt(g_mouse.X(), g_mouse.Y());
}

void UISkillDescribeWnd::ShowHint(const SkillInfo* skill) {
    constexpr int kIsHint = 1;
    UIWindow* open = g_windowMgr.GetWindow(kSkillDescribeWnd);
    if (skill == nullptr || skill->m_kind == 0 || !g_session.m_bShowSkillDescript) {
        // Hidden, not closed, so that the next hint can use the same window.
        if (open != nullptr) open->SetShow(false);
        return;
    }
    if (open == nullptr) open = g_windowMgr.MakeWindow(kSkillDescribeWnd);
    // The cast also gives null for a null pointer, so one check covers a window that wasn't made.
    auto* const hint = dynamic_cast<UISkillDescribeWnd*>(open);
    if (hint == nullptr) return;
    hint->SendMsg(nullptr, kUIDescribe, skill->m_skillId, skill->m_upgradable, skill->m_level, kIsHint);
    hint->PlaceAt(g_mouse.X(), g_mouse.Y());
    // A skill with an empty description has no lines, and its hint stays hidden.
    hint->SetShow(hint->m_textViewer->GetItemCount() > 0);
    g_windowMgr.MoveToTop(hint);  // a press has raised the window with the skill
}

// Prefers the place to the right of the cursor and below it. On a screen 1024 wide, a window of
// 280 at x = 800 would end at 1104, so it moves to the left side, to 496. The limit of 0 keeps the
// upper left corner on the screen.
void UISkillDescribeWnd::PlaceAt(int cursorX, int cursorY) {
    constexpr int kGap = 24;
    const bool fitsRight = cursorX + kGap + m_width <= g_windowMgr.ScreenWidth();
    const bool fitsBelow = cursorY + m_height <= g_windowMgr.ScreenHeight();
    Move(std::max(0, fitsRight ? cursorX + kGap : cursorX - kGap - m_width),
         std::max(0, fitsBelow ? cursorY : cursorY - m_height));
}

void UISkillDescribeWnd::OnCreate(int width, int height) {
    m_textViewer = NewChild<UITextViewer>(3, 3, width - 6, height - 6);
    m_closeButton = AddCloseButton("ESC");
}

bool UISkillDescribeWnd::Describe(int skillId, bool isUnlearnedHint) {
    constexpr int kLineHeight = 18, kTextWidth = 44;  // bytes
    // The same skill keeps its text and size, and SendMsg then returns -1.
    if (skillId == m_skillId) return false;
    m_skillId = skillId;
    m_textViewer->ClearItems();
    std::string text;
    if (!g_session.m_lua->CallLuaFunc("GetSkillDescript", "ddd>s", g_session.m_playerJob, skillId,
                                      static_cast<int>(isUnlearnedHint), &text))
        text = "Unknown Skill";
    else if (!text.empty())
        text = g_language->GetCharsetCode(CLanguage::kUser) + text;
    constexpr bool kHonoursLineEnds = true;
    if (!text.empty()) m_textViewer->AddText(text, kTextWidth, kHonoursLineEnds);
    const int lines = m_textViewer->GetItemCount();
    // Three lines give a viewer of 58 and a window of 64, which leaves 3 pixels above and below
    // the viewer.
    m_textViewer->Resize(m_textViewer->Width(), lines * kLineHeight + 4);
    Resize(m_width, lines * kLineHeight + 10);
    return true;
}

std::intptr_t UISkillDescribeWnd::SendMsg(UIWindow* sender, int message, std::intptr_t a, std::intptr_t b,
                                          std::intptr_t c, std::intptr_t d) {
    if (message != kUIDescribe) return UIFrameWnd::SendMsg(sender, message, a, b, c, d);
    constexpr int kOutOfSight = -100;
    m_isHint = d != 0;
    // A hint still has the button, but to the left of the visible area.
    m_closeButton->Move(m_isHint ? kOutOfSight : m_width - 14, 3);
    // Only a hint for a skill at level 0 that can't be upgraded counts as unlearned; Open leaves
    // `d` at 0.
    return Describe(static_cast<int>(a), b == 0 && c == 0 && d == 1) ? 0 : -1;
}

void UISkillDescribeWnd::OnDraw() {
    ClearAll(kTransparentFill);
    FillBox(2, 2, m_width - 4, m_height - 4, GetColorChip(2, 2));
    DrawRoundBox(0, 0, m_width, m_height, 0xc3c3c3);
    DrawRoundBox(2, 2, m_width - 4, m_height - 4, 0xffffff);
}
