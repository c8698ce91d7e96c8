// The server sends an emblem once, maybe long before a recording begins, and the client keeps it. So a
// recording brings the emblems that are seen in it, and who watches it keeps them apart from his own.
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

std::set<std::pair<int, int>> g_recordedEmblems;  // guild and version

void RecordEmblemOf(const CGameActor& actor) {
    const int guildId = actor.GetGuildId(), version = actor.GetEmblemVersion();
    if (version < 1 || !g_recordedEmblems.insert({guildId, version}).second) return;
    const std::vector<std::uint8_t> emblem = ReadEmblem(guildId, version);
    if (emblem.empty()) return;  // it was asked for: its packet is recorded when it comes
    PacketWriter packet(kTellEmblem);
    GetReplayMgr().RecordPacket(packet.U32(guildId).U32(version).Bytes(emblem).Get(), CReplayMgr::kUnstamped);
}

}  // namespace

void RecordEmblems() {
    if (GetReplayMgr().GetMode() == ReplayMode::kNormal) g_recordedEmblems.clear();
    if (!GetReplayMgr().IsRecording() || GetWorld() == nullptr) return;
    RecordEmblemOf(*GetWorld()->GetPlayer());
    for (const CGameActor* actor : GetWorld()->GetActors()) RecordEmblemOf(*actor);
}

void SelectEmblemSource() {
    g_session.m_emblemPrefix = g_session.m_serverName;  // other servers number their guilds alike
    if (!GetReplayMgr().IsPlaying()) return;
    g_session.m_emblemPrefix = "_replay";
    if (GetReplayMgr().IsStopped()) DeleteCachedEmblems();  // of the last one that was watched
}
