// The titles of chat rooms over their owners, and the way into a room.
#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "session/chat/chat_state.h"
#include "session/companions/companions.h"
#include "session/session.h"
#include "ui/window_mgr.h"
#include "world/actors/game_actor.h"
#include "world/map/world.h"

namespace {

constexpr std::size_t kMemberSize = 4 + kNameBytes, kLongestTitle = 60;

struct RoomNews {
    int ownerId = 0;
    ChatRoomInfo room;
};

RoomNews ReadRoom(ByteReader& in) {
    RoomNews news;
    news.ownerId = in.I32();
    news.room.roomId = in.I32();
    news.room.memberLimit = in.I16();
    news.room.memberCount = in.I16();
    news.room.type = static_cast<ChatRoomInfo::Type>(in.U8());
    news.room.title = in.FixedText(in.Left()).substr(0, kLongestTitle);
    return news;
}

int FindOwner(const CGameMode& mode, int roomId) {
    const auto owner = mode.m_chatRooms.owners.find(roomId);
    return owner == mode.m_chatRooms.owners.end() ? 0 : owner->second;
}

bool IsShown(int roomId) {
    return g_session.m_chat.room.info.roomId == roomId && g_windowMgr.GetWindow(kChatRoomWnd) != nullptr;
}

// The former owner bears the title no longer. The player hears the number of his own room here.
void NoteOwner(CGameMode& mode, const RoomNews& news) {
    const int before = FindOwner(mode, news.room.roomId);
    mode.m_chatRooms.owners[news.room.roomId] = news.ownerId;
    CGameActor* former = before == 0 || before == news.ownerId ? nullptr : FindActor(before);
    if (former != nullptr) former->Signs().HideRoom();
    ChatRoomInfo& own = g_session.m_chat.room.info;
    if (IsMe(news.ownerId) && own.roomId == -1) own.roomId = news.room.roomId;
}

void OnChatRoomTitle(CGameMode& mode, ByteReader& in) {
    const RoomNews news = ReadRoom(in);
    NoteOwner(mode, news);
    if (CGameActor* owner = FindActor(news.ownerId)) owner->Signs().ShowRoom(news.room);
}

// Only the player's own room is told anew.
void OnChatRoomChange(CGameMode& mode, ByteReader& in) {
    RoomNews news = ReadRoom(in);
    NoteOwner(mode, news);
    if (!IsShown(news.room.roomId)) return;
    ChatRoomInfo& own = g_session.m_chat.room.info;
    news.room.password = own.password;  // the server doesn't tell it
    own = news.room;
}

void OnChatRoomDestroy(CGameMode& mode, ByteReader& in) {
    const int roomId = in.I32();
    const int ownerId = FindOwner(mode, roomId);
    mode.m_chatRooms.owners.erase(roomId);
    if (CGameActor* owner = ownerId == 0 ? nullptr : FindActor(ownerId)) owner->Signs().HideRoom();
    if (IsShown(roomId)) CloseRoom(mode);
}

// The player is in the room whose title the owner bears; he may be out of sight.
void OnChatRoomEnter(CGameMode& mode, ByteReader& in) {
    mode.m_chatRooms.entry.End();
    const int roomId = in.I32();
    const int ownerId = FindOwner(mode, roomId);
    CGameActor* owner = ownerId == 0 ? nullptr : FindActor(ownerId);
    ChatRoomInfo room;
    if (owner != nullptr && owner->Signs().Room().roomId == roomId) room = owner->Signs().Room();
    if (owner != nullptr) owner->Signs().HideRoom();
    room.roomId = roomId;
    room.memberCount = static_cast<int>(in.Left() / kMemberSize);
    g_session.m_chat.room = {.info = room};
    while (in.Left() >= kMemberSize) {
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

constinit const GameSubject kChatRoomTitlesSubject{kChatRoomTitlesPackets, {}, {}};
