// Adds the emblems of visible guilds to a recording. The server sends an emblem only once, perhaps long
// before the recording begins, and then the client keeps it. While a recording is played, its emblems are
// kept apart from the player's own.
#include <set>
#include <utility>

#include "gamemode/replay/replay.h"
#include "replay/replay_mgr.h"
#include "session/guild/emblem_cache.h"
#include "session/session.h"
#include "shell/packet_writer.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

std::set<std::pair<int, int>> g_recordedEmblems;  // The guild and the version of each emblem.

void RecordActorEmblem(const CGameActor& actor) {
    const int guildId = actor.GetGuildId(), version = actor.GetEmblemVersion();
    if (version < 1 || !g_recordedEmblems.insert({guildId, version}).second) return;
    const std::vector<std::uint8_t> emblem = ReadEmblem(guildId, version);
    // The emblem was already requested. Its packet is recorded when it arrives.
    if (emblem.empty()) return;
    PacketWriter packet(kTellEmblem);
    GetReplayMgr().RecordPacket(packet.U32(guildId).U32(version).Bytes(emblem).Get(), CReplayMgr::kUnstamped);
}

}  // namespace

void RecordEmblems() {
    if (GetReplayMgr().GetMode() == ReplayMode::kNormal) g_recordedEmblems.clear();
    if (!GetReplayMgr().IsRecording() || GetWorld() == nullptr) return;
    RecordActorEmblem(*GetWorld()->GetPlayer());
    for (const CGameActor* actor : GetWorld()->GetActors()) RecordActorEmblem(*actor);
}

void SelectEmblemSource() {
    // The file names of emblems begin with the server's name, because other servers use the same ids for
    // other guilds.
    g_session.m_emblemPrefix = g_session.m_serverName;
    if (!GetReplayMgr().IsInPlayback()) return;
    g_session.m_emblemPrefix = "_replay";
    // These emblems belong to the last recording that was played.
    if (GetReplayMgr().IsStopped()) DeleteCachedEmblems();
}
