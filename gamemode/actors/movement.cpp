// Packets that move, stop or turn actors.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "session/map/server_clock.h"
#include "session/session.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/space/packed_cells.h"

namespace {

void WalkActor(CGameActor* actor, std::uint32_t startTick, ByteReader& packedCells) {
    const CellPair cells = UnpackCellPair(packedCells.Bytes(6).first<6>());
    const WalkRecord walk{startTick, cells.from, cells.to};
    g_session.m_serverClock.Sync(startTick);
    if (actor != nullptr) actor->Walk(walk);
}

void OnActorWalk(CGameMode&, ByteReader& in) {
    CGameActor* actor = GetWorld()->GetGameActorById(in.I32());
    ByteReader cells = in;
    in.Skip(6);
    WalkActor(actor, in.U32(), cells);
}

// The server has accepted the player's request to walk.
void OnPlayerWalk(CGameMode&, ByteReader& in) {
    const std::uint32_t startTick = in.U32();
    WalkActor(GetWorld()->GetPlayer(), startTick, in);
}

struct ActorAndCell {
    CGameActor* actor;
    Cell cell;
};

ActorAndCell ReadActorAndCell(ByteReader& in) {
    CGameActor* actor = FindActor(in.I32());
    const int x = in.I16();
    return {actor, {x, in.I16()}};
}

void OnActorStop(CGameMode&, ByteReader& in) {
    const auto [actor, cell] = ReadActorAndCell(in);
    if (actor != nullptr) actor->JumpOrSlideTo(cell);
}

// Moves the actor to a cell without ending its current action. Clears `m_isLate`, because otherwise the actor
// would jump to the destination of its last walk when it stops.
void OnActorPlaced(CGameMode&, ByteReader& in) {
    const auto [actor, cell] = ReadActorAndCell(in);
    if (actor == nullptr) return;
    actor->PlaceAt(ConvertToWorld(cell));
    actor->m_isLate = false;
}

void OnActorTurn(CGameMode&, ByteReader& in) {
    CGameActor* actor = FindActor(in.I32());
    if (actor == nullptr) return;
    const int head = in.I16();
    actor->m_rotation = Dir8ToAngle(in.U8() & 7);
    actor->TurnHead(head >= 0 && head <= 2 ? head : 0);
}

// clang-format off
constexpr GamePacket kActorMovementPackets[] = {
    {kTellActorWalk,   OnActorWalk},
    {kTellPlayerWalk,  OnPlayerWalk},
    {kTellStop,        OnActorStop},
    {kTellStopInPlace, OnActorStop},
    {kTellTurn,        OnActorTurn},
    {kTellPlaced,      OnActorPlaced},
};
// clang-format on

}  // namespace

constinit const GameHandlers kActorMovementHandlers{kActorMovementPackets, {}, {}};
