#include "windows/guild/guild_wnd.h"

#include "render/texts/msg_strings.h"
#include "session/guild/guild.h"
#include "shell/mode_mgr.h"
#include "ui/controls/control_look.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"

namespace {

constexpr int kTabWidth = 66, kTabs = 6, kTabBottom = 41;

// For each tab, the bit of `Guild::pageMask` that the player needs to open it. 0 means that everybody may
// open it.
constexpr unsigned kPageRights[kTabs] = {0, 1 << 0, 1 << 1, 0, 1 << 4, 1 << 7};

}  // namespace

void UIGuildWnd::OnCreate(int, int) {
    if (g_guild->pageMask == -1) Ask(kModeRequestGuild);
    AddCloseButton("Alt+G");
}

void UIGuildWnd::StoreInfo() {
    UIFrameWnd::StoreInfo();
    if (Layout() != nullptr) Layout()->extra[0] = m_page;
}

// Some pages save the typed texts when they are closed. The player's input method may still hold the last
// word, which a text box only takes over when it loses the focus. So the focus is released before the texts
// are saved.
void UIGuildWnd::OnDestroy() { g_windowMgr.Focus().Release(this); }

void UIGuildWnd::RequestPage(int page) { Ask(kModeRequestGuildPage, page); }

void UIGuildWnd::RequestGuildInfo() {
    if (g_guild->masterName.empty()) RequestPage(kInfo);
}

void UIGuildWnd::OnProcess() {
    if (m_shown.UpdateIfChanged(g_guild.Revision())) Refresh();
}

void UIGuildWnd::Refresh() {
    if (m_table != nullptr) m_table->Refresh();
    InvalidateAll();
}

void UIGuildWnd::AddTable(UITableSource& rows, const UITableLook& look, int barTop, int barLength) {
    m_table = NewChild<UITable>(0, kTabBottom, m_width, m_height - kTabBottom - kButtonBarHeight, rows, look);
    m_table->AddScrollBar(m_width - 15, barTop, barLength);
}

// Scrolls the table wherever the cursor is on the page.
void UIGuildWnd::OnWheel(int delta) {
    if (m_table != nullptr) m_table->OnWheel(delta);
}

// --- The frame and its tabs

void UIGuildWnd::DrawTabs() {
    FillBox(0, kTitleHeight, m_width, 24, GetColorChip(10, 2));
    for (int tab = 0; tab < kTabs; ++tab) {
        const int x = kTabWidth * tab;
        FillBox(1 + x, 18, kTabWidth - 2, 23, tab == m_page ? GetFaceColor() : GetLineColor());
        DrawStringInWidth(3 + x, 22, kTabWidth - 4, MsgStr(kTextGuildInfo + tab));
    }
}

void UIGuildWnd::OnDraw() {
    DrawTabs();
    DrawTitleBar(true, {});
    FillBox(0, kTabBottom, m_width, m_height - kTabBottom, GetLineColor());
    FillBox(1, kTabBottom, m_width - 2, m_height - kTabBottom, GetFaceColor());
    DrawButtonBar(2);
}

void UIGuildWnd::OnLBtnDown(int x, int y) {
    UIFrameWnd::OnLBtnDown(x, y);
    if (y >= kTitleHeight && y <= kTabBottom) SelectPage(x / kTabWidth);
}

void UIGuildWnd::SelectPage(int page) {
    if (page < 0 || page >= kTabs || page == m_page) return;
    const unsigned right = kPageRights[page];
    if ((static_cast<unsigned>(g_guild->pageMask) & right) != right) return;
    g_windowMgr.DeleteWindow(kGuildWnd);
    g_windowMgr.MakeWindow(kGuildInfoManageWnd + page);
}

void UIGuildWnd::MoveAndShow(UIWindow* control, bool isShown, int x, int y) {
    if (control == nullptr) return;
    control->Move(x, y);
    control->SetShow(isShown);
}

void UIGuildWnd::ShowOkButton(UIWindow* button, bool isShown) {
    MoveAndShow(button, isShown, m_width - 61, m_height - 23);
    m_okId = isShown ? kIdOk : kIdNone;
}

void UIGuildWnd::PlaceDropDown(UIWindow* list, int x, int y) const {
    if (list == nullptr) return;
    GetGlobalCoor(x, y);
    list->Move(x + 1, y + 1);
}
