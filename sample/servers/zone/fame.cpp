// Who is famous, and places that nobody can learn by heart here.
#include "sample/servers/accounts.h"
#include "sample/servers/zone/zone.h"

namespace {

// Answers ranking requests from one fixed table, which DescribeRanking writes into whichever
// packet a handler has begun, and turns down requests to memorise a place.
struct Famous {
    const char* name;
    int points;
};
// Three of the ten entries are filled. The other seven have a null name and 0 points but are still
// sent, so the answer keeps its fixed length.
constexpr std::array<Famous, 10> kRanking{{{kNeighbourName, 120}, {kSellerName, 80}, {kBuyerName, 45}}};

PacketWriter& DescribeRanking(PacketWriter& packet) {
    for (const Famous& famous : kRanking)
        packet.FixedText(famous.name == nullptr ? "" : famous.name, kNameBytes);
    // The points form a second block behind all the names, in the same order.
    for (const Famous& famous : kRanking) packet.U32(famous.points);
    return packet;
}

template <PacketId answer>
void TellRanking(Zone&, Being& player, ByteReader&) {
    PacketWriter packet(answer);
    Zone::Tell(player, DescribeRanking(packet));
}
void TellRankingOfJob(Zone&, Being& player, ByteReader& in) {
    PacketWriter packet(kTellJobRanking);
    // DescribeRanking returns the packet it was given, so the job number from the request can be
    // appended behind the points.
    Zone::Tell(player, DescribeRanking(packet).U16(in.U16()));
}

void RefuseMemo(Zone&, Being& player, ByteReader&) {
    Zone::Tell(player, PacketWriter(kTellMemo).U8(kPlaceNotMemorised));
}

constexpr ZonePacket kFamePackets[] = {{kAskBlacksmithRanking, TellRanking<kTellBlacksmithRanking>},
                                       {kAskAlchemistRanking, TellRanking<kTellAlchemistRanking>},
                                       {kAskTaekwonRanking, TellRanking<kTellTaekwonRanking>},
                                       {kAskKillerRanking, TellRanking<kTellKillerRanking>},
                                       {kAskJobRanking, TellRankingOfJob},
                                       {kAskMemo, RefuseMemo}};

}  // namespace

constinit const ZoneSubject kFameSubject{.packets = kFamePackets};
