// Packets that move the player to another map, on the same zone server or on another one, and the packet with
// which a new server lets the player in.
#include <algorithm>

#include "core/text_utils.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/map/map_entry.h"
#include "gamemode/replay/replay.h"
#include "gamemode/system/leaving.h"
#include "platform/clock.h"
#include "platform/socket.h"
#include "render/distortion.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/character/player_state.h"
#include "session/items/equipment.h"
#include "session/items/item_list.h"
#include "session/map/map_tables.h"
#include "session/map/server_clock.h"
#include "session/session.h"
#include "session/skills/status_ids.h"
#include "session/trade/shop_search.h"
#include "shell/connection.h"
#include "shell/login_packets.h"
#include "shell/mode_mgr.h"
#include "shell/packet_values.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/space/packed_cells.h"

namespace {

// In milliseconds. A new server needs this time before it can receive packets.
constexpr std::uint32_t kFirstSendDelay = 1000;

struct Arrival {
    std::string map;  // Without extension.
    Cell cell;
};

Arrival ReadArrival(ByteReader& in) {
    Arrival arrival;
    arrival.map = WithoutExtension(in.FixedText(kMapBytes));
    arrival.cell.x = in.I16();
    arrival.cell.y = in.I16();
    return arrival;
}

void SetArrivalCell(const Cell& cell) {
    g_session.m_loadX = cell.x;
    g_session.m_loadY = cell.y;
    g_session.SetPlayerPos(cell.x, cell.y, g_session.m_playerDir);
}

void ShowWaitWindow(TextId text, bool canGiveUp) {
    if (UIWindow* window = g_windowMgr.MakeWindow(kWaitWnd))
        Ask(*window, kShowWaiting, MsgStr(text), canGiveUp);
}

// Closes an open modal box, because it asks about something on the old map.
void CloseOpenMessageBox() { g_windowMgr.SetModalAnswer(kIdCancel); }

// Removes the status that binds the player to one place. Call this when the player arrives at another place.
void EndBindingStatus() {
    auto& statuses = g_session.m_statusEffects;
    const auto binding = std::ranges::find_if(statuses, [](const TimedStatus& status) {
        return status.statusId >= kFirstConfinementStatus && status.statusId <= kLastConfinementStatus;
    });
    if (binding != statuses.end()) statuses.erase(binding);
}

void EnterWorld() { g_modeMgr.Switch(CModeMgr::kGame, ToWorldFileName(g_session.m_mapName).c_str()); }

// The new server lets the player in. Packets that had to wait for this are sent now.
void OnAcceptEnter(CGameMode&, ByteReader& in) {
    BeginReplayMapChange();
    g_session.m_serverClock.Set(in.U32());
    const CellDir place = UnpackCellDir(in.Bytes(3).first<3>());
    g_session.SetPlayerPos(place.x, place.y, place.dir);
    in.Skip(2);
    if (!in.AtEnd()) g_session.m_playerFont = in.U8();  // Only the newer packet contains the font.
    EnterWorld();
    GetConnection()->HoldSend(false);
}

void OnMapMove(CGameMode& mode, ByteReader& in) {
    BeginReplayMapChange();
    const Arrival arrival = ReadArrival(in);
    SetArrivalCell(arrival.cell);
    EndBindingStatus();
    g_session.m_mapName = arrival.map;
    // Compare with the loaded map, not with the map in the session. When the player jumps to a later time of
    // a recording, the session's map changes, but the map may not have been loaded.
    if (ToWorldFileName(arrival.map) == mode.GetWorldFile()) {
        mode.FadeOut();
        RebuildWorldObjects(mode);
        ResetMap(mode);
        PlayMapMusic(mode);
        return;
    }
    g_session.m_storeSearch.ClearResults();
    EnterWorld();
    ShowWaitWindow(kTextPleaseWait, false);
    CloseOpenMessageBox();
}

void Connect(CGameMode& mode) {
    CVexConnection* connection = GetConnection();
    mode.SetConnected(connection->Connect(g_session.m_zoneAddress.c_str(), g_session.m_zonePort));
    if (!mode.IsConnected()) {
        LeaveAfterMessage(mode, MsgStr(kTextCannotConnect), kModeBackToLogin);
        return;
    }
    g_packetIdSequence.Init();
    g_session.m_serverClock.ClearSentRequests();
    connection->SetEarliestSend(timeGetTime() + kFirstSendDelay);
    SendEnterZone();
    connection->HoldSend(true);  // Other packets wait until the server lets the player in.
}

void OnServerMove(CGameMode& mode, ByteReader& in) {
    const Arrival arrival = ReadArrival(in);
    const std::uint32_t address = in.U32();
    g_session.m_zoneAddress = platform::FormatIpAddress(address);
    g_session.m_zonePort = in.U16();
    g_session.m_mapName = arrival.map;
    SetArrivalCell(arrival.cell);
    g_session.m_storeSearch.ClearResults();
    g_session.m_inventory.Clear();
    g_session.m_equipment.worn.Clear();
    g_session.m_equipment.costume.Clear();
    g_session.m_statusEffects.clear();
    g_screenDistortion.Stop();  // One of the cleared statuses may have started it.
    mode.m_names = {};
    CPlayer& player = *GetWorld()->GetPlayer();
    // Ends a transformation, because it belongs to one of the statuses that were cleared above.
    player.SetSpriteJob(-1);
    player.SetState(kStateStand);
    GetConnection()->Disconnect();
    // The player can cancel this, because the new server may never answer.
    ShowWaitWindow(kTextConnecting, true);
    CloseOpenMessageBox();
    if (!GetReplayMgr().IsInPlayback()) Connect(mode);
}

// clang-format off
constexpr GamePacket kMapMovesPackets[] = {
    {kTellZoneEnteredV1, OnAcceptEnter},
    {kTellZoneEnteredV2, OnAcceptEnter},
    {kTellMapMove,       OnMapMove},
    {kTellServerMove,    OnServerMove},
};
// clang-format on

}  // namespace

constinit const GameHandlers kMapMovesHandlers{kMapMovesPackets, {}, {}};
