// The player's friends: the list, who comes and goes, and how two become friends.
#include "gamemode/game_mode.h"
#include "gamemode/requests.h"
#include "gamemode/subjects.h"
#include "gamemode/system/reports.h"
#include "render/msg_strings.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

constexpr std::size_t kNameBytes = 24;

// --- What the player does

void Answer(CGameMode&, int account, int character, bool agrees) {
    if (agrees) {
        constexpr int kFriendsTab = 1;
        if (UIWindow* messenger = g_windowMgr.MakeWindow(kMessengerGroupWnd))
            messenger->SendMsg(nullptr, kUICommand, kIdRadioButton, kFriendsTab);
    }
    PacketWriter(0x208).U32(account).U32(character).U32(agrees).Send();
}

// --- The list

PartyMemberInfo ReadFriend(ByteReader& in, int offline) {
    PartyMemberInfo member;
    member.m_isValid = 1;
    member.m_accountId = in.I32();
    member.m_charId = in.I32();
    member.m_name = in.FixedText(kNameBytes);
    member.m_offline = offline;
    return member;
}

// Nobody counts as on line until the server tells so.
void OnFriends(CGameMode&, ByteReader& in) {
    constexpr std::size_t kEntryBytes = 32;
    g_session.ClearFriends();
    in.Skip(2);
    while (in.Left() >= kEntryBytes) g_session.UpdateFriend(ReadFriend(in, 1));
    g_session.RefreshMessengerWindow();
}

void OnFriendState(CGameMode&, ByteReader& in) {
    constexpr int kOnline = 0;
    const int account = in.I32(), character = in.I32();
    if (g_session.SetFriendOnline(account, character, in.U8() == kOnline)) g_session.RefreshMessengerWindow();
}

void OnFriendRemoved(CGameMode&, ByteReader& in) {
    in.Skip(4);
    if (g_session.RemoveFriendById(in.I32())) g_session.RefreshMessengerWindow();
}

// --- Requests

void OnRequest(CGameMode&, ByteReader& in) {
    const int account = in.I32(), character = in.I32();
    const std::string name = in.FixedText(kNameBytes);
    if (IsYellowAid(Word(g_session.m_accountId)) || g_session.m_refuseTrade) {
        Ask(kModeAnswerFriend, account, character, 0);
    } else if (UIWindow* question = g_windowMgr.MakeWindow(kJoinFriendAcceptWnd)) {
        question->SendMsg(nullptr, kUIInviteFriend, account, character, PtrArg(name));
    }
}

void OnAnswer(CGameMode&, ByteReader& in) {
    enum { kAccepted = 0, kRefused = 1, kOwnListFull = 2, kOtherListFull = 3 };
    const int result = in.U16();
    PartyMemberInfo newFriend = ReadFriend(in, 0);
    const std::string name = newFriend.m_name;
    switch (result) {
        case kAccepted:
            g_session.UpdateFriend(std::move(newFriend));
            g_session.RefreshMessengerWindow();
            Report(FormatMsg(821, name), kCyanColor);
            break;
        case kRefused: Report(FormatMsg(822, name), kRefusalColor); break;
        case kOwnListFull: Report(MsgStr(819), kRefusalColor); break;
        case kOtherListFull: Report(FormatMsg(820, name), kRefusalColor); break;
        default: break;
    }
}

void OnRequestRefused(CGameMode&, ByteReader& in) {
    Report(FormatMsg(836, g_session.GetCharName(), in.FixedText(kNameBytes)), kCyanColor);
}

// clang-format off
constexpr GamePacket kPackets[] = {
    {0x201, 4,  OnFriends},
    {0x205, 26, OnRequestRefused},
    {0x206, 11, OnFriendState},
    {0x207, 34, OnRequest},
    {0x209, 36, OnAnswer},
    {0x20a, 10, OnFriendRemoved},
};
constexpr GameMessage kMessages[] = {
    On<kModeAnswerFriend, Answer>,
    On<kModeRemoveFriend, SendNumbers<0x203>>,
};
// clang-format on

}  // namespace

constinit const GameSubject kFriendsSubject{kPackets, kMessages, {}};
