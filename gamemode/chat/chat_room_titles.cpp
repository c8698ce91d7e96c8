// The titles of chat rooms above their owners, and the packet that lets the player into a room.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "session/chat/chat_state.h"
#include "session/companions/companions.h"
#include "session/session.h"
#include "ui/window_mgr.h"
#include "world/actors/game_actor.h"
#include "world/map/world.h"

namespace {

constexpr std::size_t kMemberSize = 4 + kNameBytes, kMaxTitleLength = 60;

struct ChatRoomTitle {
    int ownerId = 0;
    ChatRoomInfo room;
};

ChatRoomTitle ReadRoom(ByteReader& in) {
    ChatRoomTitle roomTitle;
    roomTitle.ownerId = in.I32();
    roomTitle.room.roomId = in.I32();
    roomTitle.room.memberLimit = in.I16();
    roomTitle.room.memberCount = in.I16();
    roomTitle.room.type = static_cast<ChatRoomInfo::Type>(in.U8());
    roomTitle.room.title = in.FixedText(in.BytesLeft()).substr(0, kMaxTitleLength);
    return roomTitle;
}

int FindRoomOwner(const CGameMode& mode, int roomId) {
    const auto owner = mode.m_chatRooms.owners.find(roomId);
    return owner == mode.m_chatRooms.owners.end() ? 0 : owner->second;
}

bool IsRoomWindowOpen(int roomId) {
    return g_session.m_chat.room.info.roomId == roomId && g_windowMgr.GetWindow(kChatRoomWnd) != nullptr;
}

// Stores the owner of a room, and removes the title from the former owner. If the room is the player's own,
// the client learns its id here.
void SetRoomOwner(CGameMode& mode, const ChatRoomTitle& roomTitle) {
    const int before = FindRoomOwner(mode, roomTitle.room.roomId);
    mode.m_chatRooms.owners[roomTitle.room.roomId] = roomTitle.ownerId;
    CGameActor* former = before == 0 || before == roomTitle.ownerId ? nullptr : FindActor(before);
    if (former != nullptr) former->Windows().HideRoomTitle();
    if (IsMe(roomTitle.ownerId)) g_session.m_chat.room.info.roomId = roomTitle.room.roomId;
}

void OnChatRoomTitle(CGameMode& mode, ByteReader& in) {
    const ChatRoomTitle roomTitle = ReadRoom(in);
    SetRoomOwner(mode, roomTitle);
    if (CGameActor* owner = FindActor(roomTitle.ownerId)) owner->Windows().ShowRoomTitle(roomTitle.room);
}

// Updates the room that the player is in. For other rooms, only the owner is updated.
void OnChatRoomChange(CGameMode& mode, ByteReader& in) {
    ChatRoomTitle roomTitle = ReadRoom(in);
    SetRoomOwner(mode, roomTitle);
    if (!IsRoomWindowOpen(roomTitle.room.roomId)) return;
    ChatRoomInfo& own = g_session.m_chat.room.info;
    roomTitle.room.password = own.password;  // The packet doesn't contain the password.
    own = roomTitle.room;
}

void OnChatRoomDestroy(CGameMode& mode, ByteReader& in) {
    const int roomId = in.I32();
    const int ownerId = FindRoomOwner(mode, roomId);
    mode.m_chatRooms.owners.erase(roomId);
    if (CGameActor* owner = ownerId == 0 ? nullptr : FindActor(ownerId)) owner->Windows().HideRoomTitle();
    if (IsRoomWindowOpen(roomId)) CloseRoom(mode);
}

// The player has entered a room. The packet doesn't contain the room's title, so it is taken from the sign
// above the owner. If the owner is out of view, the title stays empty.
void OnChatRoomEnter(CGameMode& mode, ByteReader& in) {
    mode.m_chatRooms.entry.End();
    const int roomId = in.I32();
    const int ownerId = FindRoomOwner(mode, roomId);
    CGameActor* owner = ownerId == 0 ? nullptr : FindActor(ownerId);
    ChatRoomInfo room;
    if (owner != nullptr && owner->Windows().GetRoom().roomId == roomId) room = owner->Windows().GetRoom();
    if (owner != nullptr) owner->Windows().HideRoomTitle();
    room.roomId = roomId;
    room.memberCount = static_cast<int>(in.BytesLeft() / kMemberSize);
    g_session.m_chat.room = {.info = room};
    while (in.BytesLeft() >= kMemberSize) {
        const auto role = static_cast<ChatRoomRole>(in.I32());
        AddRoomMember({in.FixedText(kNameBytes), role});
    }
    g_windowMgr.MakeWindow(kChatRoomWnd);
}

// clang-format off
constexpr GamePacket kChatRoomTitlesPackets[] = {
    {kTellRoomTitle,   OnChatRoomTitle},
    {kTellRoomGone,    OnChatRoomDestroy},
    {kTellRoomMembers, OnChatRoomEnter},
    {kTellRoomChanged, OnChatRoomChange},
};
// clang-format on

}  // namespace

constinit const GameHandlers kChatRoomTitlesHandlers{kChatRoomTitlesPackets, {}, {}};
