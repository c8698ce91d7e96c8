/*
 * Shows one chat tab in a window of its own, with a title that can be changed, and draws the strip
 * with two buttons. `ShowTab` ties the window to an entry of `tabsOff`; after that, moving and
 * resizing write the rectangle into the entry, and a new title changes its name. Dropping the
 * window on the chat window or pressing a button gives the tab back to `UINewChatWnd`. While
 * `canMoveTabs` is false, dragging, resizing and renaming are blocked.
 */
#include "windows/chat/sub_chat_his_wnd.h"

#include <algorithm>

#include "render/draw2d.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "session/chat/chat_state.h"
#include "session/session.h"
#include "ui/controls/button.h"
#include "ui/controls/chat_list_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/window_mgr.h"
#include "windows/chat/chat_logs.h"
#include "windows/chat/chat_tabs.h"
#include "windows/chat/new_chat_wnd.h"
#include "windows/chat/players_chat.h"

namespace {

constexpr int kTitleHeight = 16;
constexpr std::uint32_t kShade = 0x66000000;
constexpr TextColor kGrey = Rgb(0x8e, 0x8e, 0x8e);
const std::string kPictures = "유저인터페이스\\basic_interface\\";

ChatTabInfo* FindTab(int index) {
    const auto tab = g_session.m_chat.tabsOff.find(index);
    return tab == g_session.m_chat.tabsOff.end() ? nullptr : &tab->second;
}

}  // namespace

void UISubChatHisWnd::OnCreate(int width, int height) {
    const struct {
        int id;
        const char* name;
    } kButtons[] = {
        {kIdCloseTab, "wnd_mini"}, {kIdReattachTab, "stickon"}, {kIdTabOptions, "battle_option2"}};
    m_history = NewChild<UIChatHisBox>(5, 20, width - 8, height - 35);
    for (std::size_t i = 0; i < std::size(kButtons); ++i) {
        const std::string name = kPictures + kButtons[i].name;
        m_header[i] =
            AddBitmapButton(this, kButtons[i].id, 0, 0, name + "_a.bmp", name + "_b.bmp", name + "_b.bmp");
    }
    AddResizer({280, 512, 280}, {74, 384, 74});
    m_titleBox = NewChild<UIEditCtrl>(5, 2, 100, 14);
    m_titleBox->SetShow(false);
    m_titleBox->SetMaxLength(kMaxTabNameBytes, AddCharsetCodeIfNeeded);
    // The text box is created after the history and the buttons, because `OnResize` takes it as
    // the sign that all of them exist. This call then gives the buttons their first places.
    OnResize();
}

void UISubChatHisWnd::ShowTab(int index) {
    m_index = index;
    if (const ChatTabInfo* tab = FindTab(index)) SetTitle(tab->name);
    // Runs after `m_index` is set, so that the rectangle goes into the entry of the new tab.
    SaveRectToTab();
}

void UISubChatHisWnd::SetTitle(const std::string& title) {
    m_title = title;
    // This is also the width of the title area that is shaded and can be double-clicked. A text 60
    // wide gives 70, and one 10 wide gives the minimum of 25.
    m_titleWidth = std::max(GetTextWidth(title) + 10, 25);
    Invalidate();
}

void UISubChatHisWnd::AddLine(const std::string& text, TextColor color, const std::string& speaker) {
    m_history->PushLine(text, color, speaker);
    m_history->AddChatLine(text, color, speaker);
}

// --- Position and size

void UISubChatHisWnd::SaveRectToTab() const {
    ChatTabInfo* tab = FindTab(m_index);
    if (tab == nullptr) return;
    tab->x = m_x;
    tab->y = m_y;
    tab->width = m_width;
    tab->height = m_height;
}

void UISubChatHisWnd::Move(int x, int y) {
    UIFrameWnd::Move(x, y);
    SaveRectToTab();
}

void UISubChatHisWnd::OnResize() {
    // While the window is being created, its controls don't exist yet.
    if (m_titleBox == nullptr) return;
    m_history->ResizeAndRewrap(m_width - 8, m_height - 35);
    int x = m_width;
    // Goes from the right edge to the left with gaps of 2 pixels. In a window 280 wide, buttons 12
    // wide get x 266, 252 and 238.
    for (UIWindow* button : m_header) {
        x -= button->Width() + 2;
        button->Move(x, 4);
    }
    SaveRectToTab();
}

// --- The mouse

void UISubChatHisWnd::OnLBtnDown(int x, int y) {
    if (!g_session.m_chat.canMoveTabs) return;
    if (FindTab(m_index) != nullptr) NotifyTabOptions(m_index, false, TabOptionsEvent::TabChanged);
    UIFrameWnd::OnLBtnDown(x, y);
}

bool UISubChatHisWnd::IsOverChat() const {
    const UIWindow* chat = g_windowMgr.GetWindow(kNewChatWnd);
    // One point is tested, the lower left corner of this window. A window at y 380 that is 150
    // high has its bottom at 530, which lies on a chat window reaching from 500 to 600.
    const int bottom = m_y + m_height;
    return chat != nullptr && chat->IsShown() && m_x >= chat->X() && m_x <= chat->X() + chat->Width() &&
           bottom >= chat->Y() && bottom <= chat->Y() + chat->Height();
}

void UISubChatHisWnd::ReattachToChat() {
    if (auto* chat = g_windowMgr.GetWindow<UINewChatWnd>(kNewChatWnd)) chat->ReattachTab(*this);
}

void UISubChatHisWnd::OnLBtnUp(int x, int y) {
    // After a click without dragging, the tab stays, even if the chat window has grown below it.
    const bool wasDragged = IsDragged() && HasMovedSincePress();
    // `wasDragged` is worked out before this call, because the base class handles the release here
    // and may end the drag.
    UIFrameWnd::OnLBtnUp(x, y);
    if (wasDragged && g_session.m_chat.canMoveTabs && IsOverChat()) ReattachToChat();
}

void UISubChatHisWnd::OnLBtnDblClk(int x, int y) {
    if (!g_session.m_chat.canMoveTabs || x <= 0 || x >= m_titleWidth || y <= 0 || y >= kTitleHeight) return;
    m_titleBox->SetText({});
    m_titleBox->Resize(std::max(m_titleWidth - 10, 40), 14);
    m_titleBox->SetShow(true);
    // Without the focus, the next `OnProcess` would hide the box again.
    g_windowMgr.Focus().Set(m_titleBox);
}

// --- Changing the title

// Hides the text box when it loses the focus. The old title stays then.
void UISubChatHisWnd::OnProcess() {
    if (!m_titleBox->HasFocus()) m_titleBox->SetShow(false);
}

void UISubChatHisWnd::ApplyTypedTitle() {
    constexpr int kButtonRoom = 50;
    const std::string title = m_titleBox->GetText();
    m_titleBox->SetShow(false);
    m_titleBox->SetText({});
    if (title.empty()) return;
    // In a window 280 wide, the limit is 230: a text 219 wide plus 10 is accepted, and one 220
    // wide is refused.
    if (GetTextWidth(title) + 10 >= m_width - kButtonRoom) {
        g_windowMgr.ErrorMsg(MsgStr(kTextTabNameTooLong));
        return;
    }
    SetTitle(title);
    if (ChatTabInfo* tab = FindTab(m_index)) tab->name = title;
    NotifyTabOptions(m_index, false, TabOptionsEvent::TabChanged);
}

// --- Commands and keys

// Enter confirms a new title. If the player isn't typing one, Enter sends the line in the chat window.
void UISubChatHisWnd::OnKeyCommand(UIKey key) {
    if (key != UIKey::Enter) return ScrollByPageKey(*m_history, key);
    if (m_titleBox->IsShown()) return ApplyTypedTitle();
    if (UIWindow* chat = g_windowMgr.GetWindow(kNewChatWnd)) chat->OnCommand({kIdOk});
}

void UISubChatHisWnd::OnResizerDragged(int direction, int width, int height) {
    if (g_session.m_chat.canMoveTabs) UIFrameWnd::OnResizerDragged(direction, width, height);
}

void UISubChatHisWnd::OnCommand(const UICommand& command) {
    switch (command.id) {
        case kIdTabOptions: NotifyTabOptions(m_index, false, TabOptionsEvent::Toggle); break;
        case kIdReattachTab: ReattachToChat(); break;
        case kIdCloseTab:
            // Without an entry there is no tab to close, so just the window goes. `PostDelete` is
            // used because a method of this window is still running.
            if (FindTab(m_index) == nullptr) {
                g_windowMgr.PostDelete(this);
                break;
            }
            // Comes before `CloseFloatingTab`, while the entry of the tab still exists.
            NotifyTabOptions(m_index, false, TabOptionsEvent::TabClosed);
            CloseFloatingTab(m_index);
            break;
        default: break;
    }
}

// --- Drawing

void UISubChatHisWnd::DrawCustomBackground() {
    // Uses screen coordinates and stays one pixel inside the window to leave room for the outline.
    // In a window 120 high, the title covers rows 1 to 16 and the body rows 17 to 118.
    DrawScreenRect(m_x + 1, m_y + 1, m_titleWidth - 2, kTitleHeight, kShade);
    DrawScreenRect(m_x + 1, m_y + kTitleHeight + 1, m_width - 2, m_height - kTitleHeight - 2, kShade);
}

void UISubChatHisWnd::OnDraw() {
    TextColor color = kWhite;
    DrawString(5, 4, m_title);
    DrawColoredString(4, 3, m_title, 0, 12, color);

    const int tab = m_titleWidth, right = m_width, bottom = m_height;
    // The outline is white at the top and left and grey at the right and bottom, with single
    // pixels rounding the corners. The line in row 16 starts to the right of the title, which
    // leaves the title open towards the history.
    FillBox(2, 0, tab - 5, 1, color);
    FillBox(1, 1, 1, 1, color);
    FillBox(0, 2, 1, bottom - 4, color);
    FillBox(tab, 16, right - 3 - tab, 1, color);
    FillBox(tab - 3, 0, 1, 1, kGrey);
    FillBox(tab - 2, 1, 1, 1, kGrey);
    FillBox(tab - 1, 2, 1, 15, kGrey);
    FillBox(right - 3, 16, 1, 1, kGrey);
    FillBox(right - 2, 17, 1, 1, kGrey);
    FillBox(right - 1, 18, 1, bottom - 20, kGrey);
    FillBox(1, bottom - 2, 1, 1, kGrey);
    FillBox(right - 2, bottom - 2, 1, 1, kGrey);
    FillBox(2, bottom - 1, right - 4, 1, kGrey);
}

// --- The strip at the corner of the chat window

namespace {

constexpr int kButtonWidth = 32;

}  // namespace

void UISubChatMiniWnd::OnDraw() {
    DrawBitmap(0, 0, kPictures + (g_playersChat.m_showsSubChat1 ? "st_a.tga" : "st_b.tga"), false);
    DrawBitmap(kButtonWidth, 0, kPictures + (g_playersChat.m_showsSubChat2 ? "bt_a.tga" : "bt_b.tga"), false);
}

void UISubChatMiniWnd::OnLBtnDown(int x, int) {
    // An x from 1 to 32 picks the first flag, any other x the second. The flags live in
    // `g_playersChat` and so outlast this window.
    bool& flag = x >= 1 && x <= kButtonWidth ? g_playersChat.m_showsSubChat1 : g_playersChat.m_showsSubChat2;
    flag = !flag;
    Invalidate();
}
