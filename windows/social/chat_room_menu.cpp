// What a right click on the members of a chat room offers.
#include "core/service.h"
#include "render/mouse.h"
#include "render/msg_strings.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/social/chat_room_wnd.h"

namespace {

struct Entry {
    int code;
    int message;
};
constexpr Entry kExpel{0, 127}, kMakeOwner{1, 128}, kChange{2, 126}, kShowInfo{3, 129}, kSave{11, 312},
    kBefriend{21, 358};

}  // namespace

void UIChatRoomWnd::AddMemberEntries(const std::string& chosen, bool isOwner) {
    constexpr int kServerWithoutFriends = 3;
    const bool isOther = !IsOwn(chosen);
    if (isOwner && isOther) m_menuCodes.insert(m_menuCodes.end(), {kExpel.code, kMakeOwner.code});
    m_menuCodes.push_back(kShowInfo.code);
    if (isOther && g_serverType != kServerWithoutFriends && !g_windowMgr.IsInNameList(chosen))
        m_menuCodes.push_back(kBefriend.code);
    if (isOwner) m_menuCodes.push_back(kChange.code);
}

void UIChatRoomWnd::OpenMenu() {
    m_menuCodes.clear();
    g_windowMgr.DeleteWindow(kMenuWnd);
    const auto own = m_members.find(g_session.GetCharName());
    if (own == m_members.end()) return;
    const bool isOwner = own->second == kOwner;
    if (const std::string chosen = GetChosen(); !chosen.empty()) {
        AddMemberEntries(chosen, isOwner);
    } else {
        if (isOwner) m_menuCodes.push_back(kChange.code);
        m_menuCodes.push_back(kSave.code);
    }
    UIWindow* menu = g_windowMgr.MakeWindow(kMenuWnd);
    if (menu == nullptr) return;
    for (const int code : m_menuCodes) {
        for (const Entry& entry : {kExpel, kMakeOwner, kChange, kShowInfo, kSave, kBefriend}) {
            if (entry.code == code) menu->SendMsg(this, kUIAddEntry, PtrArg(MsgStr(entry.message)));
        }
    }
    menu->SendMsg(this, kUISetOwner, Id());
    menu->SendMsg(this, kUIFitMenu);
    menu->Move(g_mouse.X() + 1, g_mouse.Y() + 1);
}

void UIChatRoomWnd::Choose(int entry) {
    if (entry < 0 || entry >= static_cast<int>(m_menuCodes.size())) return;
    const int code = m_menuCodes[static_cast<std::size_t>(entry)];
    const std::string chosen = GetChosen();
    if (code == kChange.code) {
        if (UIWindow* form = g_windowMgr.MakeWindow(kChatRoomChangeWnd))
            form->SendMsg(this, kUISetData, PtrArg(&m_room));
    } else if (code == kShowInfo.code) {
        g_windowMgr.ErrorMsg(MsgStr(191));
    } else if (code == kSave.code) {
        SaveLog(false);
    } else if (!chosen.empty()) {
        if (code == kExpel.code) g_modeMgr.SendMsg(kModeExpelFromRoom, PtrArg(chosen));
        if (code == kMakeOwner.code) g_modeMgr.SendMsg(kModeSetRoomRole, PtrArg(chosen), kOwner);
        if (code == kBefriend.code) g_windowMgr.SendAddFriend(chosen);
    }
}
