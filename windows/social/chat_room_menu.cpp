// What a right click on the members of a chat room offers.
#include "core/service.h"
#include "render/msg_strings.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/social/chat_room_wnd.h"

namespace {

// These are command ids, not places in the menu. The places change with the entries offered, so
// `Choose` looks the id up in `m_menu`.
enum Entry { kExpel = 0, kMakeOwner = 1, kChange = 2, kShowInfo = 3, kSave = 11, kBefriend = 21 };

}  // namespace

void UIChatRoomWnd::AddMemberEntries(const std::string& chosen, bool isOwner) {
    constexpr int kServerWithoutFriends = 3;
    const bool isOther = !IsOwn(chosen);
    // This assigns the whole menu instead of adding to it, so it must run before anything else is
    // added. `OpenMenu` keeps to that order.
    if (isOwner && isOther) m_menu = {{MsgStr(127), kExpel}, {MsgStr(128), kMakeOwner}};
    m_menu.push_back({MsgStr(129), kShowInfo});
    if (isOther && g_serverType != kServerWithoutFriends && !g_windowMgr.IsInNameList(chosen))
        m_menu.push_back({MsgStr(358), kBefriend});
}

void UIChatRoomWnd::OpenMenu() {
    m_menu.clear();
    // Entries are added only if the player is in the member list. An owner with nobody chosen gets
    // `kChange` and `kSave`, and other players then get just `kSave`.
    if (const auto own = m_members.find(g_session.GetCharName()); own != m_members.end()) {
        const bool isOwner = own->second == kOwner;
        const std::string chosen = GetChosen();
        if (!chosen.empty()) AddMemberEntries(chosen, isOwner);
        if (isOwner) m_menu.push_back({MsgStr(126), kChange});
        if (chosen.empty()) m_menu.push_back({MsgStr(312), kSave});
    }
    ShowMenu(Id(), m_menu);
}

void UIChatRoomWnd::Choose(int entry) {
    // `entry` is a place in the menu as last built. Negative numbers are ignored too.
    if (entry < 0 || entry >= std::ssize(m_menu)) return;
    const int command = m_menu[static_cast<std::size_t>(entry)].commandId;
    const std::string chosen = GetChosen();
    if (command == kChange) {
        if (UIWindow* form = g_windowMgr.MakeWindow(kChatRoomChangeWnd))
            form->SendMsg(this, kUISetData, PtrArg(&m_room));
    } else if (command == kShowInfo) {
        g_windowMgr.ErrorMsg(MsgStr(191));
    } else if (command == kSave) {
        SaveLog(false);
    } else if (!chosen.empty()) {
        if (command == kExpel) g_modeMgr.SendMsg(kModeExpelFromRoom, PtrArg(chosen));
        if (command == kMakeOwner) g_modeMgr.SendMsg(kModeSetRoomRole, PtrArg(chosen), kOwner);
        if (command == kBefriend) g_windowMgr.SendAddFriend(chosen);
    }
}
