// The menu that a right click in a chat room opens.
#include "core/service.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_state.h"
#include "session/party/party.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/chat/chat_room_make_wnd.h"
#include "windows/chat/chat_room_wnd.h"

namespace {

// `OnMenu` compares its command with these numbers, so a new entry needs a branch there as well.
enum Entry { kExpel = 0, kMakeOwner = 1, kChange = 2, kShowInfo = 3, kSave = 11, kBefriend = 21 };

}  // namespace

// Returns the entries that concern the chosen member. For the player's own name, that is only the
// information. An owner who has chosen somebody else can also expel this member or hand over the
// room.
std::vector<MenuItem> UIChatRoomWnd::BuildMemberMenu(const std::string& chosen, bool isOwner) const {
    std::vector<MenuItem> menu;
    const bool isOther = !IsOwnName(chosen);
    if (isOwner && isOther)
        menu = {{MsgStr(kTextExpelFromRoom), kExpel}, {MsgStr(kTextHandOverRoom), kMakeOwner}};
    menu.push_back({MsgStr(kTextViewInformation), kShowInfo});
    if (isOther && g_serverType != kInternationalServer && !g_session.m_friends.Has(chosen))
        menu.push_back({MsgStr(kTextAddAsFriend), kBefriend});
    return menu;
}

void UIChatRoomWnd::OnMenuRequested(int) {
    const ChatRoomMember* const own = g_session.m_chat.room.Find(g_session.GetCharName());
    // The role comes from the player's own entry in the member list. Without that entry, no menu
    // opens.
    if (own == nullptr) return;
    const bool isOwner = own->role == kRoomOwner;
    const std::string chosen = GetChosenMember();
    std::vector<MenuItem> menu;
    if (!chosen.empty()) menu = BuildMemberMenu(chosen, isOwner);
    if (isOwner) menu.push_back({MsgStr(kTextChangeRoomSettings), kChange});
    // Saving is offered only while no member is selected, so it never appears together with the
    // entries for a member.
    if (chosen.empty()) menu.push_back({MsgStr(kTextSaveChat), kSave});
    // The name goes along with the menu, so `OnMenu` acts on the member chosen at this moment,
    // even if the selection has changed since.
    ShowMenu(*this, std::move(menu), chosen);
}

void UIChatRoomWnd::OnMenu(int command, const std::string& member) {
    if (command == kChange) {
        if (auto* form = g_windowMgr.MakeWindow<UIChatRoomChangeWnd>(kChatRoomChangeWnd))
            form->Show(g_session.m_chat.room.info);
    } else if (command == kShowInfo) {
        g_windowMgr.ErrorMsg(MsgStr(kTextNotSupported));
    } else if (command == kSave) {
        SaveLog(false);
    } else if (command == kExpel) {
        Ask(kModeExpelFromRoom, member);
    } else if (command == kMakeOwner) {
        Ask(kModeSetRoomRole, member, kRoomOwner);
    } else if (command == kBefriend) {
        Ask(kModeAddFriend, member);
    }
}
