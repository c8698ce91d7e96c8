/*
 * Lists chat commands on two tabs and passes the number of the chosen one on as a mode command.
 * GetCommands picks the table that belongs to the current tab, and the row count, texts and help
 * all come from it. An index is therefore only meaningful for the tab that is open.
 */
#include "windows/chat/command_list_wnd.h"

#include "core/lua_state.h"
#include "core/service.h"
#include "session/chat/chat_commands.h"
#include "session/options.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "shell/mode_mgr.h"
#include "ui/controls/control_look.h"
#include "ui/controls/tab.h"
#include "ui/mode_messages.h"

void UICommandListWnd::OnCreate(int width, int height) {
    UISwitchListWnd::OnCreate(width, height);
    AddCloseButton("Alt+Y");
    m_tabs = NewChild<UITab>(0, 17, 20, 89);
    m_tabs->SetCount(2);
    m_tabs->SetStyle(UITab::kCommands);
    RecalcScroll();
}

void UICommandListWnd::OnProcess() {
    // The options can change while the window is open, so their states are collected on each call,
    // and the window is redrawn only if one differs.
    std::vector<bool> isOn;
    for (const ChatCommand& command : g_session.m_tables.switchCommands) {
        const bool* option = GetCommandOption(command.number);
        isOn.push_back(option != nullptr && *option);
    }
    if (m_shown.UpdateIfChanged(isOn)) Invalidate();
}

// --- List entries

const std::vector<ChatCommand>& UICommandListWnd::GetCommands() const {
    // The base class's OnCreate runs before the tabs are made, so a null m_tabs counts as the
    // first tab.
    const bool isFirst = m_tabs == nullptr || m_tabs->GetCurTab() == 0;
    return isFirst ? g_session.m_tables.switchCommands : g_session.m_tables.helpCmdList;
}

std::string UICommandListWnd::GetCaption() const {
    return g_serviceType == kPortugueseService ? "Lista de Comandos" : "Command List";
}

int UICommandListWnd::CountEntries() const { return static_cast<int>(GetCommands().size()); }

UISwitchListWnd::Entry UICommandListWnd::GetEntry(int index) const {
    const ChatCommand& command = GetCommands()[index];
    const bool* option = m_tabs->GetCurTab() == 0 ? GetCommandOption(command.number) : nullptr;
    return {command.text, option == nullptr ? kNoLamp : *option ? kOn : kOff};
}

void UICommandListWnd::Choose(int index) { Ask(kModeCommand, GetCommands()[index].number, {}); }

// --- Help texts

void UICommandListWnd::ShowHelp(int index) const {
    const ChatCommand& command = GetCommands()[index];
    // The Lua function gets -1 as the state, except for kSlashShowName, where it gets 0 or 1 if
    // the option is found.
    int state = -1;
    if (const bool* option = GetCommandOption(command.number);
        option != nullptr && command.number == kSlashShowName)
        state = *option;
    std::string text;
    g_session.m_lua->CallLuaFunc("l_GetCmdHelpMsg", "sd>s", command.text, state, &text);
    if (!text.empty()) ShowToolTip(*this, text, GetEntryX(index) + 27, GetEntryY(index), 20);
}

void UICommandListWnd::OnMouseHover(int x, int y) {
    UISwitchListWnd::OnMouseHover(x, y);
    if (GetHovered() < 0) return;
    SetHandCursor();
    ShowHelp(GetHovered());
}
