/*
 * Fetches the help text for the party search from a Lua function once, when the window is created,
 * and shows it in a text viewer.
 */
#include "windows/party/party_booking_help_wnd.h"

#include "core/lua_state.h"
#include "render/texts/msg_strings.h"
#include "session/session.h"
#include "ui/controls/list_box.h"
#include "ui/text_split.h"

void UIPartyBookingHelpWnd::OnCreate(int width, int height) {
    AddCloseButton();
    auto* viewer = NewChild<UITextViewer>(10, 25, width - 20, height - 35);
    std::string text;
    // Without Lua or after a failed call, the viewer stays empty.
    if (g_session.m_lua == nullptr || !g_session.m_lua->CallLuaFunc("GetPartyBookingHelp", "d>s", -1, &text))
        return;
    for (const std::string& line : SplitColoredTextByWidth(text, viewer->Width() - 24)) viewer->AddItem(line);
}

void UIPartyBookingHelpWnd::OnDraw() { DrawBackground(DrawTitleBar(true, MsgStr(kTextPartySearchHelp))); }
