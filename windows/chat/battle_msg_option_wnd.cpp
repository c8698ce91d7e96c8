/*
 * Lists the kinds of chat lines as switches and writes each choice straight into the `shows` of
 * one chat tab. `OnTabEvent` sets which tab that is, and `GetTab` looks it up anew at each use, so
 * no pointer to a closed tab is kept. After a change of tab or switch, `UpdateCheckBoxes` brings
 * the "all on" box up to date.
 */
#include "windows/chat/battle_msg_option_wnd.h"

#include <algorithm>

#include "render/texts/msg_strings.h"
#include "session/chat/chat_state.h"
#include "session/session.h"
#include "ui/controls/check_box.h"
#include "ui/window_mgr.h"
#include "windows/chat/chat_tabs.h"

namespace {

// The position of a label is the index of its switch in `ChatTabInfo::shows`, so the two have to
// keep the same order.
constexpr TextId kLabels[] = {
    kTextShowGeneral,     kTextShowPublicChat,    kTextShowWhispers,      kTextShowPartyChat,
    kTextShowGuildChat,   kTextShowItems,         kTextShowWearing,       kTextShowStatuses,
    kTextShowPartyItems,  kTextShowPartyStatuses, kTextShowFailedSkills,  kTextShowPartySettings,
    kTextShowDamagedGear, kTextShowSiege,         kTextShowPartySearches, kTextShowBattle,
    kTextShowPartyBattle, kTextShowExperience,    kTextShowQuests,        kTextShowBattleground};

}  // namespace

void UIBattleMsgOptionWnd::OnCreate(int width, int height) {
    UISwitchListWnd::OnCreate(width, height);
    AddCloseButton("ESC");
    m_allBox = NewChild<UICheckBox>(20, height - 16, 70, 12);
    m_allBox->SetName(" all on");
}

ChatTabInfo* UIBattleMsgOptionWnd::GetTab() const {
    auto& tabs = m_isInChat ? g_session.m_chat.tabsOn : g_session.m_chat.tabsOff;
    const auto tab = tabs.find(m_tab);
    return tab == tabs.end() ? nullptr : &tab->second;
}

void UIBattleMsgOptionWnd::UpdateCheckBoxes() {
    const ChatTabInfo* tab = GetTab();
    // Checked only if no switch is off. Without a tab it is unchecked.
    m_allBox->SetCheckState(tab != nullptr && std::ranges::count(tab->shows, false) == 0);
    RecalcScroll();
}

// --- List entries

std::string UIBattleMsgOptionWnd::GetCaption() const {
    const ChatTabInfo* tab = GetTab();
    return tab == nullptr ? MsgStr(kTextBattleMessageSettings) : tab->name + MsgStr(kTextWindowSettings);
}

int UIBattleMsgOptionWnd::CountEntries() const { return static_cast<int>(std::size(kLabels)); }

UISwitchListWnd::Entry UIBattleMsgOptionWnd::GetEntry(int index) const {
    const ChatTabInfo* tab = GetTab();
    return {MsgStr(kLabels[index]), tab != nullptr && tab->shows[index] ? kOn : kOff};
}

void UIBattleMsgOptionWnd::Choose(int index) {
    ChatTabInfo* tab = GetTab();
    if (tab == nullptr) return;
    tab->shows[index] = !tab->shows[index];
    UpdateCheckBoxes();
}

// --- Events of the chat's tabs

void UIBattleMsgOptionWnd::OnTabEvent(int tab, bool isInChat, TabOptionsEvent call) {
    const bool isShown = tab == m_tab && isInChat == m_isInChat;
    // Closing the shown tab closes its options with it. The method returns at once, because the
    // window may be gone after `DeleteWindow`.
    if (isShown && call != TabOptionsEvent::TabChanged) {
        g_windowMgr.DeleteWindow(kBattleMsgOptionWnd);
        return;
    }
    if (call == TabOptionsEvent::TabClosed) {
        // If the closed tab had a smaller index than the tab that this window shows, the index of the shown
        // tab is now smaller by one.
        if (isInChat == m_isInChat && tab < m_tab) --m_tab;
        return;
    }
    // An event for another tab, other than its closing, switches the window to that tab.
    m_tab = tab;
    m_isInChat = isInChat;
    UpdateCheckBoxes();
}

void UIBattleMsgOptionWnd::OnCommand(const UICommand& command) {
    if (command.id != kIdCheckBox) return UISwitchListWnd::OnCommand(command);
    // Unchecking the box turns all switches off; it doesn't bring back earlier choices.
    if (ChatTabInfo* tab = GetTab()) tab->shows.fill(command.value != 0);
    UpdateCheckBoxes();
}
