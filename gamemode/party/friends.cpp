// The player's friends: the list, who is online, and requests for friendship.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "render/texts/msg_strings.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

// --- The player's requests

void RequestFriendship(CGameMode&, const std::string& name) {
    // Cuts the name to one byte less than a name field holds, instead of rejecting a longer one.
    PacketWriter(kAskAddFriend).Text(name.substr(0, kNameBytes - 1)).Send();
}

// Serves both the player's own answer and the automatic refusal in OnFriendshipRequest. Only an
// agreement opens the messenger; the packet goes out in either case, even if the window could not
// be made.
void AnswerFriendRequest(CGameMode&, int account, int character, bool agrees) {
    UIWindow* const messenger = agrees ? g_windowMgr.MakeWindow(kMessengerGroupWnd) : nullptr;
    if (messenger != nullptr) Ask(*messenger, kShowFriends);
    PacketWriter(kAskAnswerFriend).U32(account).U32(character).U32(agrees).Send();
}

// --- The list

PartyMemberInfo ReadFriend(ByteReader& in, bool isOnline) {
    // The packets don't say here whether the friend is online, so the caller decides: false for
    // the list, true for somebody who has just answered. The reads must keep this order, because
    // they follow the layout of the packet.
    PartyMemberInfo member;
    member.accountId = in.I32();
    member.charId = in.I32();
    member.name = in.FixedText(kNameBytes);
    member.isOnline = isOnline;
    return member;
}

// All friends count as offline until the server reports that they are online.
void OnFriends(CGameMode&, ByteReader& in) {
    // Two ids of 4 bytes and a name of 24 make 32. The loop stops at an incomplete entry: 70 bytes
    // give two friends, and the last 6 bytes are ignored.
    constexpr std::size_t kEntryBytes = 32;
    g_session.m_friends.Clear();
    while (in.BytesLeft() >= kEntryBytes) g_session.m_friends.AddOrReplace(ReadFriend(in, false));
}

void OnFriendState(CGameMode&, ByteReader& in) {
    constexpr int kOnline = 0;
    const int account = in.I32(), character = in.I32();
    const bool isOnline = in.U8() == kOnline;
    // The state is updated even if the player has turned the login messages off. A null result
    // means that there is no friend to name, so no line appears.
    const PartyMemberInfo* changed = g_session.m_friends.SetOnline(account, character, isOnline);
    if (changed != nullptr && g_session.m_options.tellsLogins)
        GetChat().AddLine(FormatMsg(isOnline ? kTextFriendCame : kTextFriendWent, changed->name), kCyanColor);
}

void OnFriendRemoved(CGameMode&, ByteReader& in) {
    // The first four bytes aren't used: the friend is removed by the character id that follows
    // them.
    in.Skip(4);
    g_session.m_friends.RemoveCharacter(in.I32());
}

// --- Requests from others, and responses

void OnFriendshipRequest(CGameMode&, ByteReader& in) {
    const int account = in.I32(), character = in.I32();
    const std::string name = in.FixedText(kNameBytes);
    // The option against trade also refuses friendship. The refusal goes through the same message
    // as the player's own answer, with 0 for `agrees`, so no window opens and the server still
    // gets its reply.
    if (IsYellowAid(g_session.m_accountId) || g_session.m_options.refusesTrade) {
        Ask(kModeAnswerFriend, account, character, 0);
    } else if (UIWindow* question = g_windowMgr.MakeWindow(kJoinFriendAcceptWnd)) {
        // The window gets both ids along with the name, because the answer has to send them back
        // to the server.
        Ask(*question, kShowFriendRequest, account, character, name);
    }
}

void OnFriendAnswer(CGameMode&, ByteReader& in) {
    const int result = in.U16();
    // The friend's data follow the result whatever it is, since the refusals need the name too.
    PartyMemberInfo newFriend = ReadFriend(in, true);
    // Copied before the switch, because the accepting case moves `newFriend` into the list and
    // then still needs the name for its message.
    const std::string name = newFriend.name;
    switch (result) {
        case kFriendAccepts:
            g_session.m_friends.AddOrReplace(std::move(newFriend));
            Report(FormatMsg(kTextBecameFriends, name), kCyanColor);
            break;
        case kFriendRefuses: Report(FormatMsg(kTextFriendshipRefused, name), kRefusalColor); break;
        case kOwnFriendsFull: Report(MsgStr(kTextFriendListFull), kRefusalColor); break;
        case kOthersFriendsFull: Report(FormatMsg(kTextTheirFriendListFull, name), kRefusalColor); break;
        default: break;
    }
}

void OnFriendshipRequestRefused(CGameMode&, ByteReader& in) {
    Report(FormatMsg(kTextFriendRequestRefused, g_session.GetCharName(), in.FixedText(kNameBytes)),
           kCyanColor);
}

// clang-format off
constexpr GamePacket kFriendsPackets[] = {
    {kTellFriends,       OnFriends},
    {kTellFriendRefused, OnFriendshipRequestRefused},
    {kTellFriendState,   OnFriendState},
    {kTellFriendAsks,    OnFriendshipRequest},
    {kTellFriendAnswer,  OnFriendAnswer},
    {kTellFriendRemoved, OnFriendRemoved},
};
// Removing a friend only sends a packet. The entry stays in the list until the server confirms
// with the packet that OnFriendRemoved handles.
constexpr GameMessage kFriendsMessages[] = {
    On<kModeAddFriend, RequestFriendship>,
    On<kModeAnswerFriend, AnswerFriendRequest>,
    On<kModeRemoveFriend, SendTwoU32<kAskRemoveFriend>>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kFriendsHandlers{kFriendsPackets, kFriendsMessages, {}};
