// Sends the rankings of famous players. Also refuses requests to memorise a position. With some skills,
// players could return to such a position, but the sample doesn't have these skills.
#include "sample/servers/accounts.h"
#include "sample/servers/zone/zone.h"

namespace {

// Answers ranking requests from one fixed table. The ranking handlers differ in the packet id they
// answer with, but share the table and `WriteRanking`, so blacksmiths and killers get the same
// names. Only the request that names a job gets more: its number comes back behind the table.
struct RankedPlayer {
    const char* name;
    int points;
};
// Three of the ten places are filled. The other seven have a null name and 0 points.
constexpr std::array<RankedPlayer, 10> kRanking{{{kNeighbourName, 120}, {kSellerName, 80}, {kBuyerName, 45}}};

PacketWriter& WriteRanking(PacketWriter& packet) {
    // The ten names come first and the ten scores after them, so the table is walked twice. An
    // empty place still takes `kNameBytes` bytes, which keeps the scores at a fixed offset.
    for (const RankedPlayer& famous : kRanking)
        packet.FixedText(famous.name == nullptr ? "" : famous.name, kNameBytes);
    for (const RankedPlayer& famous : kRanking) packet.U32(famous.points);
    return packet;
}

// The packet id is a template argument, so each instance is a plain function that fits into
// `kPackets`.
template <PacketId answer>
void SendRanking(Zone&, ZoneActor& player, ByteReader&) {
    PacketWriter packet(answer);
    Zone::Send(player, WriteRanking(packet));
}
void SendRankingOfJob(Zone&, ZoneActor& player, ByteReader& in) {
    PacketWriter packet(kTellJobRanking);
    Zone::Send(player, WriteRanking(packet).U16(in.U16()));
}

void RefuseMemo(Zone&, ZoneActor& player, ByteReader&) {
    Zone::Send(player, PacketWriter(kTellMemo).U8(kPlaceNotMemorised));
}

constexpr ZonePacket kPackets[] = {{kAskBlacksmithRanking, SendRanking<kTellBlacksmithRanking>},
                                   {kAskAlchemistRanking, SendRanking<kTellAlchemistRanking>},
                                   {kAskTaekwonRanking, SendRanking<kTellTaekwonRanking>},
                                   {kAskKillerRanking, SendRanking<kTellKillerRanking>},
                                   {kAskJobRanking, SendRankingOfJob},
                                   {kAskMemo, RefuseMemo}};

}  // namespace

constinit const ZoneHandlers kZoneRankingHandlers{.packets = kPackets};
