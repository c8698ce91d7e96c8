// The player's chat room: opening, entering, changing and leaving it, and its members.
#include "gamemode/chat/chat_rooms.h"

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "render/sound_mgr.h"
#include "render/texts/coded_texts.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "replay/client_event.h"
#include "session/chat/chat_state.h"
#include "session/companions/companions.h"
#include "session/session.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

// The one room that the player can be in. Its data has meaning only while `IsInRoom` is true or a
// request to open a room is under way.
ChatRoom& GetRoom() { return g_session.m_chat.room; }

// --- Requests

void SendRoomSettings(CGameMode& mode, PacketId packetId, ChatRoomInfo room) {
    // The charset code is added before the title is cut, so it counts towards the limit. `room` is
    // a copy, and the caller's settings stay as they were.
    room.title = TruncateText(AddCharsetCode(room.title), kRoomTitleBytes);
    // The answer to opening a room is only a result code, so `OnRoomCreated` takes the settings
    // from here.
    mode.m_chatRooms.wanted = room;
    GetRoom().info.password = room.password;  // The server's responses don't contain the password.
    RecordRoom(room);
    PacketWriter packet(packetId);
    packet.U16(room.memberLimit).U8(room.type);
    packet.FixedText(room.password, kRoomPasswordBytes);
    // The title comes last and has no length field or closing zero byte: it fills the rest of the
    // packet.
    packet.Bytes({reinterpret_cast<const std::uint8_t*>(room.title.data()), room.title.size()}).Send();
}

void CreateRoom(CGameMode& mode, const ChatRoomInfo& room) { SendRoomSettings(mode, kAskOpenRoom, room); }
void ChangeRoom(CGameMode& mode, const ChatRoomInfo& room) {
    if (IsInRoom()) SendRoomSettings(mode, kAskChangeRoom, room);
}

void EnterRoom(CGameMode& mode, int roomId, const std::string& password) {
    // A second request is held back until `OnRoomRefused` or the packet with the room's members
    // ends the first.
    if (IsInRoom() || mode.m_chatRooms.entry.IsWaiting()) return;
    mode.m_chatRooms.entry.Begin();
    PacketWriter(kAskEnterRoom).U32(roomId).FixedText(password, kRoomPasswordBytes).Send();
}

void RequestRoleChange(CGameMode&, const std::string& name, ChatRoomRole role) {
    PacketWriter(kAskChangeRoomRole).U32(role).FixedText(name, kNameBytes).Send();
}
void LeaveRoom(CGameMode& mode) {
    // Repeated requests are dropped while one is unanswered. `CloseRoom` ends the wait.
    if (!IsInRoom() || mode.m_chatRooms.leave.IsUnanswered()) return;
    mode.m_chatRooms.leave.Begin();
    PacketWriter(kAskLeaveRoom).Send();
}

// --- Responses

void OnRoomCreated(CGameMode& mode, ByteReader& in) {
    ChatRooms& rooms = mode.m_chatRooms;
    // Ends the wait before the result is examined, so a refusal clears it too.
    rooms.entry.End();
    const int result = in.U8();
    if (result == kRoomNotOpened) Report(MsgStr(kTextRoomNotOpened), kRefusalColor);
    if (result == kCannotOpenRoomNow) Report(MsgStr(kTextCannotOpenRoomNow), kRefusalColor);
    if (result != kRoomIsOpen) return;
    Report(MsgStr(kTextRoomOpened), kCyanColor);
    // Replaces the whole room, so members of an earlier one are dropped.
    GetRoom() = {.info = rooms.wanted};
    GetRoom().info.memberCount = 1;
    // The id of the room comes in the packet for the title above the player's head. That packet may have
    // arrived already.
    for (const auto& [roomId, ownerId] : rooms.owners) {
        // Must follow the assignment above, which also overwrites the id. If the title packet
        // comes later, its handler sets the id instead.
        if (IsMe(ownerId)) GetRoom().info.roomId = roomId;
    }
    AddRoomMember({g_session.GetCharName(), kRoomOwner});
    // From here on `IsInRoom` is true, and packets about members are no longer ignored.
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
    mode.m_chatRooms.entry.End();
    // A code without an entry in the table ends the wait but shows no message.
    if (const TextId reason = FindTextForCode(kReasons, in.U8()); reason != kNoText)
        Report(MsgStr(reason), kRefusalColor);
}

// --- Members

void AddRoomLine(TextId text, const std::string& name, TextColor color) {
    g_windowMgr.Ask(kChatRoomWnd, kAddRoomLine, FormatMsg(text, name), color);
}

void OnMemberEntered(CGameMode&, ByteReader& in) {
    const int count = in.I16();
    const std::string name = in.FixedText(kNameBytes);
    // Without the window there is no room to update, so the packet is dropped after reading.
    if (!IsInRoom()) return;
    // The packet gives the new total, so it is stored as it is instead of being counted up.
    GetRoom().info.memberCount = count;
    AddRoomMember({name});
    AddRoomLine(kTextEnteredRoom, name, Rgb(0, 0x80, 0x80));
}

void OnMemberLeft(CGameMode& mode, ByteReader& in) {
    const int count = in.U16();
    const std::string name = in.FixedText(kNameBytes);
    const int kind = in.U8();
    if (!IsInRoom()) return;
    // The player's own name means that he has left or was expelled. The whole room is closed, and
    // no line is added.
    if (name == g_session.GetCharName()) return CloseRoom(mode);
    GetRoom().info.memberCount = count;
    GetRoom().Remove(name);
    // For other kinds the member is removed without a line in the room.
    if (kind == kHasGone || kind == kIsExpelled)
        AddRoomLine(kind == kHasGone ? kTextLeftRoom : kTextExpelledFromRoom, name, Rgb(128, 0, 0));
}

void OnRoleChanged(CGameMode&, ByteReader& in) {
    // The role precedes the name in the packet. It is read in its own statement because C++
    // doesn't fix the order in which arguments are evaluated.
    const auto role = static_cast<ChatRoomRole>(in.I32());
    GetRoom().SetRole(in.FixedText(kNameBytes), role);
}

// clang-format off
constexpr GamePacket kChatRoomsPackets[] = {
    {kTellRoomOpened,  OnRoomCreated},
    {kTellRoomRefused, OnRoomRefused},
    {kTellRoomEntered, OnMemberEntered},
    {kTellRoomLeft,    OnMemberLeft},
    {kTellRoomRole,    OnRoleChanged},
};
constexpr GameMessage kChatRoomsMessages[] = {
    On<kModeMakeRoom, CreateRoom>,
    On<kModeChangeRoom, ChangeRoom>,
    On<kModeEnterRoom, EnterRoom>,
    On<kModeSetRoomRole, RequestRoleChange>,
    On<kModeExpelFromRoom, SendName<kAskExpelFromRoom>>,
    On<kModeLeaveRoom, LeaveRoom>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kChatRoomsHandlers{kChatRoomsPackets, kChatRoomsMessages, {}};

// The open window is itself the sign of being in a room, with no separate flag. Whoever opens or
// closes it must keep the room's data in step.
bool IsInRoom() { return g_windowMgr.GetWindow(kChatRoomWnd) != nullptr; }

void CloseRoom(CGameMode& mode) {
    // Also ends a pending request to leave, so that it can't time out later and close the next
    // room.
    mode.m_chatRooms.leave.End();
    GetRoom() = {};
    g_windowMgr.CloseWindow(kChatRoomWnd);
    g_windowMgr.CloseWindow(kChatRoomChangeWnd);
}

void CloseRoomAfterTimeout(CGameMode& mode) {
    // Closes the room on the client alone if the server hasn't answered in time. It looks once per
    // call, so it has to be called repeatedly.
    if (mode.m_chatRooms.leave.HasTimedOut()) CloseRoom(mode);
}

void AddRoomMember(const ChatRoomMember& member) {
    // The owner is added silently, so opening a room of one's own makes no sound here.
    if (member.role != kRoomOwner) PlayWave("버튼소리.wav");
    GetRoom().Add(member);
}

void RecordRoom(const ChatRoomInfo& room) {
    constexpr std::size_t kMaxLength = 199;
    // The title is cut before its length is written, so that the length matches the bytes at the
    // end of the event: a title of 250 bytes is recorded as 199.
    const std::string title = room.title.substr(0, kMaxLength);
    ClientEvent event(ClientEvent::kChatRoom);
    event.U32(title.size()).U32(0);  // The length of the password, which isn't recorded.
    event.U32(room.type).U32(room.memberCount).U32(room.memberLimit).U32(room.roomId);
    event.Bytes(title).Record();
}
