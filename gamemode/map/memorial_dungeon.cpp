// The dungeon that is opened for the player's party alone: its queue, its time and its end. The session keeps
// what the server tells, and the window shows it.
#include "session/map/memorial_dungeon.h"

#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "gamemode/system/leaving.h"
#include "render/texts/msg_strings.h"
#include "session/session.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

constexpr std::size_t kDungeonNameBytes = 61;

MemorialDungeon& Dungeon() { return g_session.m_memorialDungeon; }

// Until another one comes, its window doesn't open any more.
void Forget() {
    g_windowMgr.CloseWindow(kMemorialDunWnd);
    Dungeon().name.clear();
}

// What is new opens the window: the dungeon waits for nobody.
void SetEnd(std::int64_t time) {
    const auto state = time > 0 ? MemorialDungeon::kWithEnd : MemorialDungeon::kWithoutEnd;
    const bool isNews = Dungeon().state != state || time > 0;
    Dungeon().endsAt = time;
    Dungeon().state = state;
    if (isNews) g_windowMgr.MakeWindow(kMemorialDunWnd);  // none without a name
}

void OnQueued(CGameMode&, ByteReader& in) {
    Dungeon().name = in.FixedText(kDungeonNameBytes);
    Dungeon().queueNumber = in.I16();
    Dungeon().state = MemorialDungeon::kWaiting;
    g_windowMgr.MakeWindow(kMemorialDunWnd);
}

void OnQueueMoved(CGameMode&, ByteReader& in) {
    Dungeon().queueNumber = in.I16();
    if (Dungeon().queueNumber < 0) {
        Forget();
        GetChat().AddLine(MsgStr(kTextDungeonCancelled), kReportColor);
        return;
    }
    Dungeon().state = MemorialDungeon::kWaiting;
}

void OnOpened(CGameMode&, ByteReader& in) {
    Dungeon().name = in.FixedText(kDungeonNameBytes);
    Dungeon().closesAt = in.U32();
    SetEnd(in.I32());
}

void OnEnded(CGameMode&, ByteReader& in) {
    const int result = in.I32();
    if (result == 0) return SetEnd(in.I32());
    Forget();
    if (result >= 1 && result <= 3)
        GetChat().AddLine(MsgStr(kTextDungeonClosed + (result - 1)), kReportColor);
}

void OnFailed(CGameMode& mode, ByteReader&) {
    if (g_windowMgr.CloseWindow(kMemorialDunWnd))
        LeaveAfterWords(mode, MsgStr(kTextDungeonError), kModeBackToLogin);
}

// clang-format off
constexpr GamePacket kMemorialDungeonPackets[] = {
    {kTellDungeonQueued, OnQueued},
    {kTellDungeonQueue,  OnQueueMoved},
    {kTellDungeonOpened, OnOpened},
    {kTellDungeonEnded,  OnEnded},
    {kTellDungeonFailed, OnFailed},
};
// clang-format on

}  // namespace

constinit const GameSubject kMemorialDungeonSubject{kMemorialDungeonPackets, {}, {}};
