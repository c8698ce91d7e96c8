// The part of the chat window that handles its tabs. The session's list of tabs, the tab strip and the
// history boxes always have the same tabs in the same order.
#include <algorithm>

#include "render/mouse.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_state.h"
#include "session/session.h"
#include "ui/chat.h"
#include "ui/controls/chat_list_box.h"
#include "ui/controls/resizer.h"
#include "ui/controls/tab.h"
#include "ui/mouse.h"
#include "ui/window_mgr.h"
#include "windows/chat/chat_logs.h"
#include "windows/chat/chat_tabs.h"
#include "windows/chat/new_chat_wnd.h"
#include "windows/chat/sub_chat_his_wnd.h"

namespace {

// Space on the right of the tabs that is kept free for the window's buttons, in pixels.
constexpr int kHeaderRoom = 90;

}  // namespace

int UINewChatWnd::GetMeanTabWidth() const {
    return GetTabCount() == 0 ? 0 : m_strip->Width() / GetTabCount();
}

// --- Adding, removing and selecting tabs

void UINewChatWnd::AddHistoryBox() {
    constexpr int kBarsHeight = 44;  // The height of the tab strip, the input bar and the gaps between them.
    auto* box = NewChild<UIChatHisBox>(5, 18, m_width - 8, std::max(m_height - kBarsHeight, 24));
    m_boxes.push_back(box);
    // Create the handle at the upper edge again, so that it lies above the new box.
    if (m_topHandle != nullptr) DeleteChild(m_topHandle);
    auto* handle = NewChild<UIResizer>(3, 16, m_width - 26, 6);
    handle->SetDirection(UIResizer::kTop);
    m_topHandle = handle;
}

void UINewChatWnd::AddTab(const std::string& name) {
    m_strip->AddTab(name);
    AddHistoryBox();
}

void UINewChatWnd::RemoveTabControls(int index) {
    m_strip->RemoveTab(index);
    DeleteChild(m_boxes[index]);
    m_boxes.erase(m_boxes.begin() + index);
    if (m_currentTab > 0) --m_currentTab;
}

void UINewChatWnd::ShowCurrentHistory() {
    for (int i = 0; i < GetTabCount(); ++i) m_boxes[i]->SetShow(i == m_currentTab && HasHistory());
    if (GetCurrentHistory() != nullptr) GetCurrentHistory()->Invalidate();
    if (m_topHandle != nullptr) m_topHandle->SetShow(HasHistory());
    LayoutHeaderButtons();
}

void UINewChatWnd::SelectTab(int index) {
    m_currentTab = std::clamp(index, 0, std::max(GetTabCount() - 1, 0));
    m_strip->SetCurTab(m_currentTab);
    ShowCurrentHistory();
    NotifyTabOptions(m_currentTab, true, TabOptionsEvent::TabChanged);
}

// --- The player's changes

void UINewChatWnd::AddNewTab() {
    ChatTabs &shown = g_session.m_chat.tabsOn, &floating = g_session.m_chat.tabsOff;
    const int count = static_cast<int>(shown.size() + floating.size());
    if (count >= kMaxChatTabs) {
        g_windowMgr.ErrorMsg(MsgStr(kTextNoMoreTabs));
        return;
    }
    ChatTabInfo tab;
    tab.name = "NewTab_" + std::to_string(count + 1);
    const int needed =
        std::max((GetTabCount() + 1) * GetMeanTabWidth(), m_strip->Width() + m_strip->MeasureTab(tab.name));
    if (needed > m_width - kHeaderRoom) {
        const int index = static_cast<int>(floating.size());
        floating.emplace(index, std::move(tab));
        OpenFloatingTab(index);
        return;
    }
    AddTab(tab.name);
    shown.emplace(GetTabCount() - 1, std::move(tab));
    SelectTab(GetTabCount() - 1);
}

void UINewChatWnd::CloseTab() {
    if (GetTabCount() < 2) return;
    // Finish a rename before the tab is removed, because the rename refers to its tab by the index.
    m_strip->FinishRename();
    NotifyTabOptions(m_currentTab, true, TabOptionsEvent::TabClosed);
    RemoveTabInfo(g_session.m_chat.tabsOn, m_currentTab);
    RemoveTabControls(m_currentTab);
    SelectTab(m_currentTab);
}

void UINewChatWnd::RenameTab(int index, const std::string& name) {
    const auto tab = g_session.m_chat.tabsOn.find(index);
    if (tab == g_session.m_chat.tabsOn.end()) return;
    tab->second.name = name;
    NotifyTabOptions(m_currentTab, true, TabOptionsEvent::TabChanged);
    LayoutHeaderButtons();
}

// Moves the current tab into a window of its own. If the player is dragging the tab, they continue by
// dragging the new window.
void UINewChatWnd::DetachTab(bool isDragged) {
    if (!g_session.m_chat.canMoveTabs || GetTabCount() < 2) return;
    m_strip->FinishRename();
    ChatTabs &shown = g_session.m_chat.tabsOn, &floating = g_session.m_chat.tabsOff;
    const int index = static_cast<int>(floating.size());
    floating[index] = shown[m_currentTab];
    UISubChatHisWnd* window = OpenFloatingTab(index);
    window->GetHistory().CopyLinesFrom(*GetCurrentHistory());
    const int tabX = m_strip->GetTabX(m_currentTab), tabEnd = m_strip->GetTabX(m_currentTab + 1);
    NotifyTabOptions(m_currentTab, true, TabOptionsEvent::TabClosed);
    RemoveTabInfo(shown, m_currentTab);
    RemoveTabControls(m_currentTab);
    SelectTab(m_currentTab);
    if (!isDragged) return;
    g_windowMgr.Mouse().SetCapture(nullptr);
    // If the mouse is fast, the cursor has already left the tab. Place the window so that its title is under
    // the cursor.
    constexpr int kTitle = 14;
    const int grabX = std::clamp(g_mouse.X() - m_x - tabX, 0, tabEnd - tabX);
    const int grabY = std::clamp(g_mouse.Y() - m_y, 0, kTitle);
    window->OnLBtnDown(grabX, grabY);  // First, so that the move below counts as dragging.
    window->Move(g_mouse.X() - grabX, g_mouse.Y() - grabY);
}

void UINewChatWnd::ReattachTab(UISubChatHisWnd& window) {
    const int room = m_width - kHeaderRoom;
    if (!g_session.m_chat.canMoveTabs || m_strip->Width() + GetMeanTabWidth() > room) return;
    const int index = window.GetIndex();
    const auto found = g_session.m_chat.tabsOff.find(index);
    if (found == g_session.m_chat.tabsOff.end()) return;
    const ChatTabInfo tab = found->second;
    if ((GetTabCount() + 1) * GetTextWidth(tab.name) > room) {
        Report(MsgStr(kTextNoRoomForTab), kRefusalColor);
        g_windowMgr.MoveToTop(&window);
        return;
    }
    AddTab(tab.name);
    g_session.m_chat.tabsOn[GetTabCount() - 1] = tab;
    m_boxes.back()->CopyLinesFrom(window.GetHistory());
    NotifyTabOptions(index, false, TabOptionsEvent::TabClosed);
    CloseFloatingTab(index);
    SelectTab(GetTabCount() - 1);
}

// --- Chat logs

void UINewChatWnd::SaveTabLogs() const {
    for (int i = 0; i < GetTabCount(); ++i) {
        if (!m_strip->GetTabName(i).empty()) SaveChatLog(*m_boxes[i], kTabLog, m_strip->GetTabName(i));
    }
    for (const UISubChatHisWnd* floating : GetFloatingTabs())
        SaveChatLog(floating->GetHistory(), kTabLog, floating->GetTitle());
}
