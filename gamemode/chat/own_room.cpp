// The chat room that the player opens, enters, rules or leaves, and who is in it with him.
#include "core/text_utils.h"
#include "gamemode/chat/chat_rooms.h"
#include "gamemode/game_mode.h"
#include "gamemode/requests.h"
#include "gamemode/subjects.h"
#include "render/sound_mgr.h"
#include "render/texts/coded_texts.h"
#include "render/texts/letters.h"
#include "render/texts/msg_strings.h"
#include "replay/client_event.h"
#include "session/chat/chat_state.h"
#include "session/companions/companions.h"
#include "session/session.h"
#include "shell/packet_words.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

// Returns a reference into the session, so each write through it changes the state that other code
// sees. A cleared room here isn't the sign that the player is outside one; `IsInRoom` asks for the
// window instead.
ChatRoom& Room() { return g_session.m_chat.room; }

// --- What the player asks for

void SendRoom(CGameMode& mode, PacketId packetId, ChatRoomInfo room) {
    // `room` is a copy, so the shortened title is the one that is remembered, recorded and sent.
    // The cut comes after `WithCharset` so that the byte limit holds for the final text.
    room.title = CutLetters(WithCharset(room.title), kRoomTitleBytes);
    // The answer to an open request carries only a result code, so `OnRoomMade` builds the room
    // from this copy.
    mode.m_chatRooms.wanted = room;
    Room().info.password = room.password;  // no answer tells it
    RecordRoom(room);
    PacketWriter packet(packetId);
    packet.U16(room.memberLimit).U8(room.type);
    packet.FixedText(room.password, kRoomPasswordBytes);
    packet.Bytes({reinterpret_cast<const std::uint8_t*>(room.title.data()), room.title.size()}).Send();
}

void MakeRoom(CGameMode& mode, const ChatRoomInfo& room) { SendRoom(mode, kAskOpenRoom, room); }
void ChangeRoom(CGameMode& mode, const ChatRoomInfo& room) {
    // Without a room, `SendRoom` would still store a password in the session and add a room to the
    // replay.
    if (IsInRoom()) SendRoom(mode, kAskChangeRoom, room);
}

// Does nothing while the player is in a room or an earlier request is waiting. `OnRoomMade` and
// `OnRoomRefused` both end that wait.
void EnterRoom(CGameMode& mode, int roomId, const std::string& password) {
    if (IsInRoom() || mode.m_chatRooms.entry.IsWaiting()) return;
    mode.m_chatRooms.entry.Begin();
    PacketWriter(kAskEnterRoom).U32(roomId).FixedText(password, kRoomPasswordBytes).Send();
}

// Only asks. The member's role changes here when the server answers and `OnRoleChanged` runs.
void SetRole(CGameMode&, const std::string& name, ChatRoomRole role) {
    PacketWriter(kAskChangeRoomRole).U32(role).FixedText(name, kNameBytes).Send();
}
// The room stays open until the server names the player in `OnMemberLeft`, or until the request is
// overdue and `LeaveSilentRoom` closes it.
void Leave(CGameMode& mode) {
    if (!IsInRoom() || mode.m_chatRooms.leave.IsAsked()) return;
    mode.m_chatRooms.leave.Begin();
    PacketWriter(kAskLeaveRoom).Send();
}

// --- The server's answers

void OnRoomMade(CGameMode& mode, ByteReader& in) {
    ChatRooms& rooms = mode.m_chatRooms;
    rooms.entry.End();
    const int result = in.U8();
    if (result == kRoomNotOpened) Report(MsgStr(kTextRoomNotOpened), kRefusalColor);
    if (result == kCannotOpenRoomNow) Report(MsgStr(kTextCannotOpenRoomNow), kRefusalColor);
    // Results other than the three named ones end here without a message.
    if (result != kRoomIsOpen) return;
    Report(MsgStr(kTextRoomOpened), kCyanColor);
    // Replaces the whole room, members included, so the count, the id and the owner must be filled
    // in after this line.
    Room() = {.info = rooms.wanted};
    Room().info.memberCount = 1;
    for (const auto& [roomId, ownerId] : rooms.owners) {  // the title over his head may have come first
        // If no title has come yet, no owner matches and the id stays as it was in `wanted`.
        if (IsMe(ownerId)) Room().info.roomId = roomId;
    }
    AddRoomMember({g_session.GetCharName(), kRoomOwner});
    // The window comes last because `IsInRoom` is true from here on, and the room is complete by
    // then.
    g_windowMgr.MakeWindow(kChatRoomWnd);
}

void OnRoomRefused(CGameMode& mode, ByteReader& in) {
    constexpr CodedText kReasons[] = {{kRoomIsFull, kTextCannotEnterRoom},
                                      {kRoomPasswordWrong, kTextRoomRefusesYou},
                                      {2, kTextMayNoLongerEnter},
                                      {4, kTextNotEnoughMoney},
                                      {5, kTextRoomConditions},
                                      {6, kTextRoomConditionsLevel},
                                      {7, kTextRoomConditionsJob}};
    // Ends the request before the code is looked up, so that even a code without a text, which
    // shows nothing, lets the player ask again.
    mode.m_chatRooms.entry.End();
    if (const TextId reason = FindText(kReasons, in.U8()); reason != kNoText)
        Report(MsgStr(reason), kRefusalColor);
}

// --- Who comes and goes

void TellRoom(TextId text, const std::string& name, TextColor color) {
    g_windowMgr.Ask(kChatRoomWnd, kAddRoomLine, FormatMsg(text, name), color);
}

void OnMemberEntered(CGameMode&, ByteReader& in) {
    const int count = in.I16();
    const std::string name = in.FixedText(kNameBytes);
    // The fields are read first, but without a room they are dropped, or a late packet would add
    // members to an empty room.
    if (!IsInRoom()) return;
    Room().info.memberCount = count;
    AddRoomMember({name});
    TellRoom(kTextEnteredRoom, name, Rgb(0, 0x80, 0x80));
}

void OnMemberLeft(CGameMode& mode, ByteReader& in) {
    const int count = in.U16();
    const std::string name = in.FixedText(kNameBytes);
    const int kind = in.U8();
    if (!IsInRoom()) return;
    // The player's own departure closes the room whatever the kind is, expulsion included.
    // Returning here matters, because the room has just been cleared.
    if (name == g_session.GetCharName()) return CloseRoom(mode);
    Room().info.memberCount = count;
    Room().Remove(name);
    // For other kinds the member is removed without a line in the window.
    if (kind == kHasGone || kind == kIsExpelled)
        TellRoom(kind == kHasGone ? kTextLeftRoom : kTextExpelledFromRoom, name, Rgb(128, 0, 0));
}

void OnRoleChanged(CGameMode&, ByteReader& in) {
    // The role precedes the name in the packet. Reading it in its own statement fixes that order,
    // since C++ may evaluate the arguments of one call in either order.
    const auto role = static_cast<ChatRoomRole>(in.I32());
    Room().SetRole(in.FixedText(kNameBytes), role);
}

// clang-format off
constexpr GamePacket kOwnRoomPackets[] = {
    {kTellRoomOpened,  OnRoomMade},
    {kTellRoomRefused, OnRoomRefused},
    {kTellRoomEntered, OnMemberEntered},
    {kTellRoomLeft,    OnMemberLeft},
    {kTellRoomRole,    OnRoleChanged},
};
// Expelling has no answer of its own here: the result arrives in `OnMemberLeft` as `kIsExpelled`.
constexpr GameMessage kOwnRoomMessages[] = {
    On<kModeMakeRoom, MakeRoom>,
    On<kModeChangeRoom, ChangeRoom>,
    On<kModeEnterRoom, EnterRoom>,
    On<kModeSetRoomRole, SetRole>,
    On<kModeExpelFromRoom, SendName<kAskExpelFromRoom>>,
    On<kModeLeaveRoom, Leave>,
};
// clang-format on

}  // namespace

constinit const GameSubject kOwnRoomSubject{kOwnRoomPackets, kOwnRoomMessages, {}};

// The window itself is the record of being in a room, so creating or closing it changes what the
// handlers accept.
bool IsInRoom() { return g_windowMgr.GetWindow(kChatRoomWnd) != nullptr; }

void CloseRoom(CGameMode& mode) {
    // Needed however the room closes. After an expulsion, a request still pending would make
    // `Leave` ignore the player in the next room.
    mode.m_chatRooms.leave.End();
    Room() = {};
    g_windowMgr.CloseWindow(kChatRoomWnd);
    g_windowMgr.CloseWindow(kChatRoomChangeWnd);
}

void LeaveSilentRoom(CGameMode& mode) {
    if (mode.m_chatRooms.leave.IsOverdue()) CloseRoom(mode);
}

void AddRoomMember(const ChatRoomMember& member) {
    if (member.role != kRoomOwner) PlayWave("버튼소리.wav");
    Room().Add(member);
}

void RecordRoom(const ChatRoomInfo& room) {
    constexpr std::size_t kLongest = 199;
    // The size written below is that of the shortened title: 250 bytes become 199, and 199 is
    // recorded. Shorter titles stay whole.
    const std::string title = room.title.substr(0, kLongest);
    ClientEvent event(ClientEvent::kChatRoom);
    event.U32(title.size()).U32(0);  // the password stays with the player
    event.U32(room.type).U32(room.memberCount).U32(room.memberLimit).U32(room.roomId);
    event.Bytes(title).Record();
}
