// The part of the chat window that handles its position, size and drawing.
#include <algorithm>

#include "core/bitmap_res.h"
#include "render/draw2d.h"
#include "session/chat/chat_state.h"
#include "session/options.h"
#include "session/session.h"
#include "ui/controls/chat_list_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/controls/tab.h"
#include "ui/focus.h"
#include "ui/mouse.h"
#include "ui/snap.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"
#include "windows/chat/chat_tabs.h"
#include "windows/chat/new_chat_wnd.h"
#include "windows/chat/players_chat.h"
#include "windows/chat/sub_chat_his_wnd.h"

namespace {

constexpr int kHighestLevel = 15, kLineHeight = 14;
constexpr int kInputBar = 24, kTabBar = 16;
// If the window is at the lower edge of the screen, this value is saved as its y. So the window is at the
// lower edge again even if the size of the screen has changed.
constexpr int kAtLowerEdge = -1;
constexpr int kLockFromRight = 20;
constexpr TextColor kGrey = Rgb(0x8e, 0x8e, 0x8e);
constexpr std::uint32_t kShade = 0x66000000, kDarkShade = 0x99000000;

int GetHeightForLevel(int level) {
    return level == 0 ? kInputBar : kInputBar + kTabBar + 42 + level * kLineHeight;
}

const CBitmapRes* GetInterfaceBitmap(const char* name) {
    return GetUIBitmap(std::string("유저인터페이스\\basic_interface\\") + name + ".bmp");
}
int GetBitmapWidth(const CBitmapRes* picture) { return picture == nullptr ? 0 : picture->GetWidth(); }
const CBitmapRes* GetInputModeBitmap() {
    return GetInterfaceBitmap(g_playersChat.m_isInputShown ? "chatmode_on" : "chatmode_off");
}

}  // namespace

// --- Position

void UINewChatWnd::Arrange(UIWindowRect& rect) {
    rect.height = GetHeightForLevel(std::clamp(g_playersChat.m_place.level, 0, kHighestLevel));
}

void UINewChatWnd::OnOpened(UIWindow& window, bool isNew) {
    if (!isNew) return;
    static_cast<UINewChatWnd&>(window).RestoreSavedLayout();
    // Use a copy: each window that is opened writes its position into the session's list of floating tabs.
    const ChatTabs floating = g_session.m_chat.tabsOff;
    for (const auto& [index, tab] : floating) OpenFloatingTab(index, {tab.x, tab.y, tab.width, tab.height});
    g_playersChat.ShowWaitingLines();
}

void UINewChatWnd::RestoreSavedLayout() {
    PlayersChat::Place& saved = g_playersChat.m_place;
    if (!g_session.m_options.canHideChatInput) g_playersChat.m_isInputShown = true;
    SetLevel(std::clamp(saved.level, 0, kHighestLevel));
    const int right = g_windowMgr.ScreenWidth() - m_width, bottom = g_windowMgr.ScreenHeight() - m_height;
    if (saved.y == kAtLowerEdge) saved.y = bottom;
    if (saved.x < 0 || saved.y < 0 || saved.x > right || saved.y > bottom) {
        saved.x = 0;
        saved.y = bottom;
    }
    Move(saved.x, saved.y);
    SelectTab(0);
}

// Keeps the whole window on the screen. The player drags it by the area below the tabs, and couldn't bring it
// back if that area were outside.
void UINewChatWnd::Move(int x, int y) {
    UIFrameWnd::Move(std::clamp(x, 0, std::max(0, g_windowMgr.ScreenWidth() - m_width)),
                     std::clamp(y, 0, std::max(0, g_windowMgr.ScreenHeight() - m_height)));
    if (auto* marks = g_windowMgr.GetWindow<UISubChatMiniWnd>(kSubChatMiniWnd))
        marks->AlignToCorner(m_x + m_width, m_y + m_height);
}

void UINewChatWnd::StoreInfo() {
    PlayersChat::Place& saved = g_playersChat.m_place;
    saved.x = m_x;
    saved.y = m_y + m_height < g_windowMgr.ScreenHeight() ? m_y : kAtLowerEdge;
    saved.height = m_height;
    saved.level = m_level;
}

void UINewChatWnd::SetShow(bool show) {
    const bool comesBack = show && !IsShown();
    UIFrameWnd::SetShow(show);
    if (comesBack && g_windowMgr.Focus().GetHolder() == nullptr) TakeFocus();
    for (UISubChatHisWnd* floating : GetFloatingTabs()) floating->SetShow(show);
}

// --- Size

void UINewChatWnd::SetLevel(int level) {
    g_windowMgr.DeleteWindow(kComboBoxWnd);
    if (g_windowMgr.Mouse().GetCapture() == this) return;
    if (level > kHighestLevel) level = 0;
    if (level < 0) level = kHighestLevel;
    m_level = level;
    const int height = GetHeightForLevel(level), bottom = m_y + m_height;
    Resize(m_width, height);
    Move(m_x, bottom - height);
    if (HasHistory()) {
        for (UIChatHisBox* box : m_boxes) box->Resize(m_width - 8, height - kInputBar - kTabBar - 4);
    }
    m_strip->SetShow(HasHistory());
    ShowCurrentHistory();
    LayoutInputBar();
}

// Makes the window three lines higher or lower. The heights wrap around: the largest one is followed by the
// smallest one, at which only the input bar is visible.
int UINewChatWnd::CycleHeight(bool grows) {
    if (!m_isExpanded) return m_level;
    const int step = grows ? 1 : -1;
    const int next = HasHistory() ? m_level + 3 * step : step;
    if (next > 0)
        SetLevel(next / 3 * 3 + 1);
    else
        SetLevel(HasHistory() ? 0 : next);
    return m_level;
}

void UINewChatWnd::SetLevelForHeight(int height) {
    if (!m_isExpanded) return;
    // The player can't shrink the window to level 0, at which only the input bar is visible. At this level,
    // the window has no handle for making it larger again, and no buttons if the input bar is hidden.
    const int level = std::clamp((height - kTabBar - 56) / kLineHeight + 1, 1, kHighestLevel);
    if (level != m_level) SetLevel(level);
}

void UINewChatWnd::ShowHistory(bool show) {
    m_isExpanded = show;
    if (!show) m_levelBefore = m_level;
    SetLevel(show ? std::max(m_levelBefore, 1) : 0);
    if (show) SelectTab(0);
}

// --- The input bar

void UINewChatWnd::ToggleInput() {
    const bool canHide = g_session.m_options.canHideChatInput;
    if (g_playersChat.m_isInputShown && canHide) {
        if (m_line->GetTextLength() == 0) HideInput();
        return;
    }
    g_playersChat.m_isInputShown = true;
    LayoutInputBar();
    m_line->SetText({});
    g_windowMgr.Focus().Set(m_line);
    if (!canHide) SetLevel(m_level);
}

void UINewChatWnd::HideInput() {
    g_playersChat.m_isInputShown = false;
    g_windowMgr.Focus().Set(nullptr);
    LayoutInputBar();
}

bool UINewChatWnd::HideFocusedInput() {
    const UIWindow* focus = g_windowMgr.Focus().GetHolder();
    const bool isHere = focus != nullptr && focus->IsDescendantOf(this);
    if (!isHere || !g_playersChat.m_isInputShown || !g_session.m_options.canHideChatInput) return false;
    HideInput();
    return true;
}

void UINewChatWnd::LayoutInputBar() {
    const bool isShown = g_playersChat.m_isInputShown;
    for (const Place& place : m_inputBar) {
        place.control->Move(place.x, m_height - place.fromBottom);
        place.control->SetShow(isShown);
    }
    Invalidate();
}

void UINewChatWnd::LayoutHeaderButtons() {
    int x = m_width - kLockFromRight;
    for (UIWindow* button : m_header) {
        x -= button->Width() + 2;
        button->Move(x, 4);
        button->SetShow(HasHistory());
    }
    Invalidate();
}

// --- The mouse

void UINewChatWnd::OnLBtnDown(int x, int y) {
    const bool isHeader = y >= 1 && y <= 20;
    if (!isHeader) {
        if (g_playersChat.m_isInputShown) g_windowMgr.Focus().Set(m_lastTextBox);
        UIFrameWnd::OnLBtnDown(x, y);
        return;
    }
    if (!HasHistory() || y >= 14) return;
    const int lockX = m_width - kLockFromRight;
    const int markWidth = GetBitmapWidth(GetInputModeBitmap()), markX = m_header[3]->X() - markWidth - 2;
    if (x > lockX && x < lockX + 9) {
        g_session.m_chat.canMoveTabs = !g_session.m_chat.canMoveTabs;
    } else if (g_session.m_options.canHideChatInput && x > markX && x < markX + markWidth) {
        g_playersChat.m_isInputShown = !g_playersChat.m_isInputShown;
        LayoutInputBar();
        TakeFocus();
    }
    Invalidate();
}

// --- Drawing

void UINewChatWnd::DrawCustomBackground() {
    if (!HasHistory()) {
        DrawScreenRect(m_x, m_y + m_height - kInputBar, m_width, kInputBar, kShade);
        return;
    }
    for (int i = 0; i < GetTabCount(); ++i) {
        const int left = m_strip->GetTabX(i), width = m_strip->GetTabX(i + 1) - left;
        const int lower = i == m_currentTab ? 0 : 1;
        DrawScreenRect(m_x + 3 + left + 1, m_y + 1 + lower, width - 1, kTabBar - lower,
                       i == m_currentTab ? kShade : kDarkShade);
    }
    DrawScreenRect(m_x + 4, m_y + kTabBar + 1, m_width - 8, m_height - kTabBar - 1, kShade);
}

void UINewChatWnd::OnDraw() {
    FillBox(4, m_height - kInputBar, m_width - 8, 1, kGrey);
    if (g_playersChat.m_isInputShown) {
        const CBitmapRes* ground = GetInterfaceBitmap("dialog_bg");
        if (ground != nullptr) DrawBitmap(0, m_height - ground->GetHeight(), ground, false);
    }
    if (!HasHistory()) return;
    const int stripEnd = 3 + m_strip->Width();
    FillBox(3, kTabBar, 1, m_height - kTabBar, kWhite);
    FillBox(stripEnd, kTabBar, m_width - 7 - stripEnd, 1, kWhite);
    FillBox(m_width - 6, kTabBar, 1, 1, kGrey);
    FillBox(m_width - 5, kTabBar + 1, 1, 1, kGrey);
    FillBox(m_width - 4, kTabBar + 2, 1, m_height - kTabBar - 2, kGrey);
    if (g_session.m_options.canHideChatInput) {
        const CBitmapRes* mark = GetInputModeBitmap();
        DrawBitmap(m_header[3]->X() - GetBitmapWidth(mark) - 2, 4, mark);
    }
    DrawBitmap(m_width - kLockFromRight, 4,
               GetInterfaceBitmap(g_session.m_chat.canMoveTabs ? "unlock_dragwnd" : "lock_dragwnd"));
}
