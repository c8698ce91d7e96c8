// Keeps packets whose information is still valid, because not all of it can be read from the world again.
// Only the last packet of each kind is kept. A recording that begins later starts with these packets.
#include <algorithm>
#include <map>
#include <vector>

#include "gamemode/replay/replay.h"
#include "platform/clock.h"
#include "replay/replay_mgr.h"
#include "shell/packet_ids.h"
#include "shell/packet_values.h"
#include "ui/window_ids.h"
#include "ui/window_mgr.h"
#include "world/actors/game_actor.h"

namespace {

// Positions are byte offsets from the start of the packet. 0 means that the packet has no such field.
struct StatePacketRow {
    PacketId id;
    // The position of the id of the actor that the packet is about. When the actor disappears, the packet is
    // dropped. 0 if the packet is about the map.
    int actorAt;
    // The position of the number that distinguishes packets of the same kind, for example the id of a status.
    int keyAt = 0;
    int keySize = 0;  // In bytes.
    // If the byte at this position is 0, the information isn't valid any more.
    int isOnAt = 0;
    // True if the server doesn't send the packet again when the player moves within the same map.
    bool isOfWholeMap = false;
    // The window that shows the contents of the packet. If the player has closed this window, the packet
    // isn't recorded.
    int window = 0;
};

constexpr bool kOfWholeMap = true;
constexpr StatePacketRow kRows[] = {
    {kTellMapProperty, 0, 0, 0, 0, kOfWholeMap},
    {kTellMapType, 0, 0, 0, 0, kOfWholeMap},
    {kTellMapRules, 0, 4, 2, 0, kOfWholeMap},
    {kTellTeamScores, 0, 0, 0, 0, kOfWholeMap},
    {kTellCellType, 0, 2, 4, 0, kOfWholeMap},
    {kTellCharacterName, 0, 2, 4, 0, kOfWholeMap},
    {kTellStorageCounts, 0, 0, 0, 0, kOfWholeMap, kItemStoreWnd},
    {kTellMailWindow, 0, 0, 0, 0, kOfWholeMap, kMailListWnd},
    {kTellMails, 0, 0, 0, 0, kOfWholeMap, kMailListWnd},
    {kTellMailDeleted, 0, 2, 4, 0, kOfWholeMap, kMailListWnd},
    {kTellMail, 0, 0, 0, 0, kOfWholeMap, kMailViewWnd},
    {kTellAuctionWindow, 0, 0, 0, 0, kOfWholeMap, kAuctionWnd},
    {kTellAuctions, 0, 0, 0, 0, kOfWholeMap, kAuctionWnd},
    {kTellBoss, 0, 0, 0, 2, kOfWholeMap},
    {kTellMapMark, 0, 18, 1, 6},  // Temporary marks aren't kept.
    {kTellQuestSign, 0, 2, 4, 10},
    {kTellPartyMemberPosition, 0, 2, 4},
    {kTellPartyMemberPositionByName, 0, 2, 4},
    {kTellGuildMemberPlace, 0, 2, 4},
    {kTellActorFullName, 2},
    {kTellMarkedName, 2},
    {kTellSide, 2},
    {kTellRank, 2},
    {kTellHealthBar, 2},
    {kTellPartyMemberHealthV1, 2},
    {kTellPartyMemberHealthV2, 2},
    {kTellActorOptions, 2},
    {kTellEffect, 2, 6, 4},
    {kTellStatus, 4, 2, 2, 8},
    {kTellTimedStatus, 4, 2, 2, 8},
    {kTellSpheres, 2},
    {kTellMoreSpheres, 2},
    {kTellPlainSpheres, 2},
    {kTellDevotion, 2},
    {kTellHold, 2, 6, 4, 10},
};

struct PacketKey {
    int actorId;
    std::uint32_t key;
    auto operator<=>(const PacketKey&) const = default;
};
struct StatePacket {
    const StatePacketRow* row;
    // Counts the packets in the order in which they arrived. They are recorded in the same order.
    std::uint32_t number;
    std::uint32_t receivedAt;  // In milliseconds.
    std::vector<std::uint8_t> packet;
};
std::multimap<PacketKey, StatePacket> g_statePackets;
std::uint32_t g_statePacketCount = 0;

std::uint32_t ReadAt(std::span<const std::uint8_t> packet, int place, int size) {
    if (packet.size() < static_cast<std::size_t>(place + size)) return 0;
    std::uint32_t value = 0;
    for (int i = 0; i < size; ++i) value |= std::uint32_t{packet[place + i]} << (8 * i);
    return value;
}

void ForgetActor(int actorId) {
    if (actorId == 0) return;
    g_statePackets.erase(g_statePackets.lower_bound({actorId, 0}),
                         g_statePackets.upper_bound({actorId, 0xffffffff}));
}

// Subtracts the time that has passed from the duration of a status. Returns false if the status has ended.
bool ReduceTimeLeft(StatePacket& stored, std::uint32_t passed) {
    constexpr int kLeftAt = 9;
    if (stored.row->id != kTellTimedStatus) return true;
    const std::uint32_t left = ReadAt(stored.packet, kLeftAt, 4);
    if (left == kEndlessStatus) return true;
    for (int i = 0; i < 4; ++i)
        stored.packet[kLeftAt + i] = static_cast<std::uint8_t>((left - passed) >> (8 * i));
    return left > passed;
}

bool IsStillShown(const PacketKey& packetKey, const StatePacketRow& row) {
    if (row.window != 0 && g_windowMgr.GetWindow(row.window) == nullptr) return false;
    const CGameActor* actor = FindActor(packetKey.actorId);
    if (row.id == kTellEffect) return actor != nullptr && actor->HasEffect(static_cast<int>(packetKey.key));
    return packetKey.actorId == 0 || actor != nullptr;
}

}  // namespace

void ForgetStatePackets(bool leavesMap) {
    std::erase_if(g_statePackets,
                  [&](const auto& entry) { return leavesMap || !entry.second.row->isOfWholeMap; });
}

void KeepStatePacket(std::span<const std::uint8_t> packet) {
    constexpr std::size_t kMaxPackets = 10000;  // More than a map can show.
    const auto id = static_cast<PacketId>(ReadAt(packet, 0, 2));
    if (id == kTellVanish) {
        const int actorId = static_cast<int>(ReadAt(packet, 2, 4));
        const CGameActor* actor = FindActor(actorId);
        // A dead player keeps their id. The id of a dead monster may be given to another one.
        const bool keepsId = ReadAt(packet, 6, 1) == kHasDied && actor != nullptr && actor->m_isPc;
        if (!keepsId) ForgetActor(actorId);
        return;
    }
    const auto* row = std::ranges::find(kRows, id, &StatePacketRow::id);
    if (row == std::end(kRows)) return;
    const int actorId = row->actorAt == 0 ? 0 : static_cast<int>(ReadAt(packet, row->actorAt, 4));
    const PacketKey packetKey{actorId, ReadAt(packet, row->keyAt, row->keySize)};
    const bool isOn = row->isOnAt == 0 || ReadAt(packet, row->isOnAt, 1) != 0;
    // A status may begin with `kTellTimedStatus` and end with `kTellStatus`, or the other way round.
    const auto isStatus = [](PacketId storedId) {
        return storedId == kTellStatus || storedId == kTellTimedStatus;
    };
    const auto [first, last] = g_statePackets.equal_range(packetKey);
    for (auto stored = first; stored != last;) {
        const PacketId storedId = stored->second.row->id;
        const bool isSame = storedId == id || (!isOn && isStatus(id) && isStatus(storedId));
        stored = isSame ? g_statePackets.erase(stored) : std::next(stored);
    }
    if (isOn && g_statePackets.size() < kMaxPackets)
        g_statePackets.insert(
            {packetKey, {row, ++g_statePacketCount, timeGetTime(), {packet.begin(), packet.end()}}});
}

void RecordStatePackets() {
    std::vector<StatePacket> all;
    for (const auto& [packetKey, stored] : g_statePackets) {
        if (IsStillShown(packetKey, *stored.row)) all.push_back(stored);
    }
    std::ranges::sort(all, {}, &StatePacket::number);
    for (StatePacket& stored : all) {
        if (ReduceTimeLeft(stored, timeGetTime() - stored.receivedAt))
            GetReplayMgr().RecordPacket(stored.packet, CReplayMgr::kUnstamped);
    }
}
