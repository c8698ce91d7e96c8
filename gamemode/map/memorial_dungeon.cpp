// Packets about the dungeon that is opened only for the player's party: the queue, the time limit and the
// end. The data is kept in the session and shown by a window.
#include "session/map/memorial_dungeon.h"

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/system/leaving.h"
#include "render/texts/msg_strings.h"
#include "session/session.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

constexpr std::size_t kDungeonNameBytes = 61;

MemorialDungeon& GetDungeon() { return g_session.m_memorialDungeon; }

// Closes the window. It can't open again until there is another dungeon, because it needs a name.
void ForgetDungeon() {
    g_windowMgr.CloseWindow(kMemorialDunWnd);
    GetDungeon().name.clear();
}

// Stores when the stay in the dungeon ends, or 0 if it has no time limit. Opens the window if there is a
// limit, or if the state has changed.
void SetDungeonEnd(std::int64_t time) {
    const auto state = time > 0 ? MemorialDungeon::kWithEnd : MemorialDungeon::kWithoutEnd;
    const bool opensWindow = GetDungeon().state != state || time > 0;
    GetDungeon().endsAt = time;
    GetDungeon().state = state;
    // The window doesn't open if the dungeon has no name.
    if (opensWindow) g_windowMgr.MakeWindow(kMemorialDunWnd);
}

void OnQueued(CGameMode&, ByteReader& in) {
    GetDungeon().name = in.FixedText(kDungeonNameBytes);
    GetDungeon().queueNumber = in.I16();
    GetDungeon().state = MemorialDungeon::kWaiting;
    g_windowMgr.MakeWindow(kMemorialDunWnd);
}

void OnQueueMoved(CGameMode&, ByteReader& in) {
    GetDungeon().queueNumber = in.I16();
    if (GetDungeon().queueNumber < 0) {
        ForgetDungeon();
        GetChat().AddLine(MsgStr(kTextDungeonCancelled), kReportColor);
        return;
    }
    GetDungeon().state = MemorialDungeon::kWaiting;
}

void OnOpened(CGameMode&, ByteReader& in) {
    GetDungeon().name = in.FixedText(kDungeonNameBytes);
    GetDungeon().closesAt = in.U32();
    SetDungeonEnd(in.I32());
}

void OnEnded(CGameMode&, ByteReader& in) {
    const int result = in.I32();
    if (result == 0) return SetDungeonEnd(in.I32());
    ForgetDungeon();
    if (result >= 1 && result <= 3)
        GetChat().AddLine(MsgStr(kTextDungeonClosed + (result - 1)), kReportColor);
}

void OnFailed(CGameMode& mode, ByteReader&) {
    if (g_windowMgr.CloseWindow(kMemorialDunWnd))
        LeaveAfterMessage(mode, MsgStr(kTextDungeonError), kModeBackToLogin);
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

constinit const GameHandlers kMemorialDungeonHandlers{kMemorialDungeonPackets, {}, {}};
